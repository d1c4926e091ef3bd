/*
 * Holds what the pet feeding and star pages share: the look, battle and activate buttons, the
 * pet's figure, its star row, and the texts for power and skill. Hooks such as `showFigure`,
 * `showGrowth` and `bindReds` receive the pet to present, while taps leave as requests through
 * `PetCon` and change nothing on the page themselves. Subclasses extend these hooks and call
 * `super` to keep the shared part.
 */
import { Msg } from '#framework/messages/Msg';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { SKILL_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { showStars } from '#ui/widgets/starTiers';
import { CompanionPage } from '../CompanionPage';
import { PetCon, Red } from './PetCon';
import type { PetInfo } from './PetInfo';
import type { PetUpLevelStackViewSkin, PetUpStarStackViewSkin } from './skins';

type Level = PartsOf<typeof PetUpLevelStackViewSkin>;
type Star = PartsOf<typeof PetUpStarStackViewSkin>;

/**
 * Merges with the class below, so that parts present in both skins are typed as its fields. A part
 * of a single skin, such as `upStarBtn`, has to be declared by the subclass.
 */
export interface PetPage extends Omit<Pick<Level, keyof Level & keyof Star>, keyof CompanionPage<PetInfo>> {
  readonly battleBtn: Button;
}

/** Base class of `PetUpLevelStackView` and `PetUpStarStackView`. */
export abstract class PetPage extends CompanionPage<PetInfo> {
  readonly #figure = new FigureSlot();

  protected override get sysInfo() {
    return PetCon.in?.petSysInfo;
  }
  protected override get stand() {
    return this.petEffectContainer;
  }

  protected override initUI(): void {
    super.initUI();
    this.skillIconItem.tipType = SKILL_TIP;
  }

  protected override addUI(): void {
    super.addUI();
    this.onAction(this.lookBtn, pet => UI.in.openUI('PetMainPropInfoWindow', pet));
    this.onAction(this.battleBtn, this.onTapBattle);
    this.onAction(this.activateBtn, this.onTapActivate);
  }

  onTapBattle({ id }: PetInfo): void {
    PetCon.in?.reqBattlePet(id);
  }
  onTapActivate({ id }: PetInfo): void {
    PetCon.in?.petActive(id);
  }

  protected override showFigure({ effectRes, effectActionName }: PetInfo): void {
    this.#figure.show(this.petEffectContainer, effectRes, effectActionName);
  }
  protected override disposeFigure(): void {
    this.#figure.dispose();
  }

  protected override showGrowth({ star, skillLevel, activateAbility }: PetInfo): void {
    showStars(this.starList, star);
    this.activatePowerTxt.text = Math.round(activateAbility);
    // Level 0 is falsy and takes the second text, so the page doesn't show a "level 0".
    this.skillLvTxt.text = skillLevel
      ? Msg.getPHE('common_level_desc', skillLevel)
      : Msg.getPHE('common_open_after_active');
  }

  /**
   * The mark is tied to one pet's ID, so another pet needs a new binding.
   */
  protected override bindReds({ id }: PetInfo): void {
    this.bindItem(this.activateBtn, Red.ACTIVATE, [id]);
  }
}
