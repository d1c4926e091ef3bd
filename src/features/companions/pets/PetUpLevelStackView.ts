/*
 * Sets up the shared pet page for feeding: the options passed to `super` select the level cost,
 * the red marks, the bar values and the events to follow. Taps combine the pet's ID with the
 * current state of the auto-buy checkbox and go to `PetCon`. The display hooks add the skill icon,
 * the money and the bonds to what `PetPage` shows.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { bondsOf } from '../fetters/FetterCon';
import { PetCon, Red } from './PetCon';
import type { PetInfo } from './PetInfo';
import { PetPage } from './PetPage';
import type { PetUpLevelStackViewSkin } from './skins';

type Parts = PartsOf<typeof PetUpLevelStackViewSkin>;
export interface PetUpLevelStackView
  extends Pick<Parts, 'autoCheckBox' | 'upLevelBtn' | 'autoUpLevelBtn' | 'fetterList'> {}

/** Page on which the player activates pets, raises their level, and sends one into battle. */
export class PetUpLevelStackView extends PetPage {
  static override skin = 'PetUpLevelStackViewSkin';
  /**
   * Answers `false` until `addUI` puts the checkbox's function in its place, so a request before
   * that wouldn't ask for a purchase.
   */
  #autoBuys = () => false;

  constructor() {
    super({
      cost: 'level',
      iconRed: Red.LEVEL_ICON,
      redCheck: 'checkRedPoint_UpLevelTab',
      fieldingRed: Red.BATTLE,
      // Experience within the current level: `exp` 30 and `needExp` 100 become `{ exp: 30, need:
      // 100 }`.
      bar: ({ levelInfo: { exp, needExp } }) => ({ exp, need: needExp }),
      isFull: ({ levelInfo }) => levelInfo.isFullLevel,
      codes: {
        loaded: Events.petsLoaded,
        fielded: Events.petSent,
        activated: Events.petActivated,
        moved: Events.petFed,
      },
    });
  }

  protected override addUI(): void {
    super.addUI();
    this.#autoBuys = this.followAutoBuy(this.autoCheckBox);
    this.onAction(this.upLevelBtn, this.onTapUpLevel);
    this.onAction(this.autoUpLevelBtn, this.onTapAutoUpLevel);

    this.regUI(this, 'LC-LC');
    this.regUI(this.activateBtn, 'LC-LC-JHAN');
    this.regUI(this.upLevelBtn, 'LC-LC-SJAN');
    this.regUI(this.autoUpLevelBtn, 'LC-LC-ZDSJAN');
    this.regUI(this.battleBtn, 'LC-LC-CZAN');
    // The guide gets the same methods as the buttons, so both ways send the same requests.
    this.onGuide('PetUpLevelStackView.onTapActivate', this.onTapActivate);
    this.onGuide('PetUpLevelStackView.onTapUpLevel', this.onTapUpLevel);
    this.onGuide('PetUpLevelStackView.onTapAutoUpLevel', this.onTapAutoUpLevel);
    this.onGuide('PetUpLevelStackView.onTapBattle', this.onTapBattle);
  }

  onTapUpLevel({ id }: PetInfo): void {
    PetCon.in?.petLvUp(id, this.#autoBuys());
  }
  /**
   * `hideMaterial` stays `false` for callers that pass only the pet.
   */
  onTapAutoUpLevel({ id }: PetInfo, hideMaterial = false): void {
    PetCon.in?.petLvUpAll(id, this.#autoBuys(), hideMaterial);
  }

  protected override showGrowth(pet: PetInfo): void {
    super.showGrowth(pet);
    this.skillIconItem.data = pet.shownSkill;
    this.showMoney(pet);
  }

  protected override showSelected(): void {
    super.showSelected();
    // Bonds are looked up by the pet's activation item, not by its ID. Without a selection there
    // is nothing to look up, and the list isn't touched here.
    if (this.selected) this.fetterList.collection = bondsOf(this.selected.activationItem);
  }

  protected override bindReds(pet: PetInfo): void {
    super.bindReds(pet);
    this.bindItem(this.upLevelBtn, Red.RAISE, [pet.id]);
    this.bindItem(this.autoUpLevelBtn, Red.RAISE, [pet.id]);
  }
}

classes.register('PetUpLevelStackView', PetUpLevelStackView);
