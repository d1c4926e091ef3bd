/*
 * Sets up the shared pet page for raising stars: the bar, the full check and the cost follow
 * `starInfo` instead of the level. The only upgrade request is `petStarUpAll`, which takes just
 * the pet's ID, so this page has no auto-buy checkbox. After each change the skill is shown at its
 * current and its next level.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { SKILL_TIP } from '#ui/Tips';
import { PetCon, Red } from './PetCon';
import type { PetInfo } from './PetInfo';
import { PetPage } from './PetPage';
import type { PetUpStarStackViewSkin } from './skins';

type Parts = PartsOf<typeof PetUpStarStackViewSkin>;
export interface PetUpStarStackView
  extends Pick<Parts, 'upStarBtn' | 'curSkillIconItem' | 'nextSkillIconItem'> {}

/** Page on which the player raises the stars of pets, and with them their skills. */
export class PetUpStarStackView extends PetPage {
  static override skin = 'PetUpStarStackViewSkin';

  constructor() {
    super({
      cost: 'star',
      iconRed: Red.STAR_ICON,
      redCheck: 'checkRedPoint_UpStarTab',
      fieldingRed: Red.BATTLE,
      bar: ({ starInfo: { exp, consumeNumber } }) => ({ exp, need: consumeNumber }),
      isFull: ({ starInfo }) => starInfo.isFullStar,
      codes: {
        loaded: Events.petsLoaded,
        fielded: Events.petSent,
        activated: Events.petActivated,
        moved: Events.petStarred,
      },
    });
  }

  protected override initUI(): void {
    super.initUI();
    this.curSkillIconItem.tipType = this.nextSkillIconItem.tipType = SKILL_TIP;
  }

  protected override addUI(): void {
    super.addUI();
    this.onAction(this.upStarBtn, ({ id }) => PetCon.in?.petStarUpAll(id));
  }

  protected override showGrowth(pet: PetInfo): void {
    super.showGrowth(pet);
    const { skillCfg, skillLevel, conditionDesc } = pet;
    this.skillIconItem.data = { skillCfg, skillLevel, isShowNext: true, conditionTxt: conditionDesc };
    this.curSkillIconItem.data = { skillCfg, skillLevel };
    // With `skillLevel` 3, the two icons get 3 and 4. The sum isn't capped here; at full stars the
    // skin's `fullLevel_state` hides this icon.
    this.nextSkillIconItem.data = { skillCfg, skillLevel: skillLevel + 1 };
  }

  /**
   * Adds the star mark to the activation mark that `super` binds, so the `super` call has to stay.
   */
  protected override bindReds(pet: PetInfo): void {
    super.bindReds(pet);
    this.bindItem(this.upStarBtn, Red.STAR, [pet.id]);
  }
}

classes.register('PetUpStarStackView', PetUpStarStackView);
