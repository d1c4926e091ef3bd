import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { classes } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { litKind, showLitStars, starsInTier } from '#ui/widgets/starTiers';
import { ComBattleHeadItemInfo } from './ComBattleHeadItemInfo';
import { HeroType } from './CompanionInfo';
import type { ComBattleHeadItemSkin, TipsBattleHeadItemSkin } from './skins';

/** Data for the icon of a companion. Some fields only exist for one kind of companion. */
export interface Head extends ComBattleHeadItemInfo {
  readonly id: number;
  readonly redPointType?: number;
  readonly quality: number;
  readonly heroType?: number;
  readonly headRes?: string;
  readonly isActive: boolean;
  readonly isBattle?: boolean;
  readonly level?: number;
  readonly name: string;
  /** Element of a soldier. */
  readonly type?: number;
  readonly star?: number;
  readonly initStarLv?: number;
  /** Name of the image for the peri's boundary (rank). */
  readonly starIconRes?: string;
  /** Whether a peri's stars can be raised. */
  readonly isOpen?: boolean;
}

/** Highest number of stars that are drawn separately. A higher number is shown as text. */
const MAX_SHOWN = 3;
/** Position of the stars in pixels. A peri has its boundary there, so its stars are at the top. */
const STARS_BELOW = 94;

export interface ComBattleHeadItem extends Partial<PartsOf<typeof ComBattleHeadItemSkin>> {}

/**
 * Icon of a companion in a list. It is grey if the companion is inactive, and shows whether the companion is
 * in battle.
 */
export class ComBattleHeadItem extends ItemView<Head> {
  protected _isGrayEnable = true;

  protected override defaultSkin() {
    return findSkin('ComBattleHeadItemSkin');
  }

  set_isGrayEnable(flag: boolean): void {
    if (flag === this._isGrayEnable) return;
    this._isGrayEnable = flag;
    this.updateFilter();
  }

  protected get head(): Head | undefined {
    return this.data instanceof ComBattleHeadItemInfo ? this.data : undefined;
  }

  override update(): void {
    if (!this.data) return;
    this.updateBaseInfo();
    this.updateStar();
    this.updateFilter();
    this.bindItem(this, this.redType, [this.data.id]);
  }

  protected get redType(): number {
    return this.data.redPointType ?? 0;
  }

  updateBaseInfo(): void {
    const { head } = this;
    if (!head) return;
    const { quality, heroType, headRes, isActive, isBattle, level, name, type } = head;
    const { qualityImg, qualityImg2, iconImg, levelGrp, levelBgImg, levelTxt, nameTxt, propGrp, propImg } =
      this;
    if (this.battleMarkImg) this.battleMarkImg.visible = !!isBattle;
    if (qualityImg) qualityImg.source = ConstD.getItemQuility(quality);
    if (qualityImg2) {
      qualityImg2.visible = heroType !== HeroType.PERI;
      qualityImg2.source = qualityImg2.visible ? ConstD.getAssistQuilityTxt(quality) : undefined;
    }
    if (iconImg) this.updateImage(iconImg, headRes);
    const hasLevel = isActive && (heroType === HeroType.PET || heroType === HeroType.PERI);
    if (levelGrp) levelGrp.visible = hasLevel;
    if (hasLevel && levelBgImg) levelBgImg.source = ConstD.getLevelBgUrl(quality);
    if (hasLevel && levelTxt) levelTxt.text = String(level);
    if (nameTxt) nameTxt.markup = ColorUtils.getTextByQuality(name, quality);
    const isSoldier = heroType === HeroType.SOLDIER;
    if (propGrp) propGrp.visible = isSoldier;
    if (isSoldier && propImg) propImg.source = ConstD.getElementUrl(type ?? 0) ?? undefined;
  }

  updateStar(): void {
    const { head, starList, starGrp } = this;
    if (!head) return;
    const isPeri = head.heroType === HeroType.PERI;
    this.showBoundary(isPeri ? head.starIconRes : '');
    for (const part of [starList, starGrp]) if (part) part.y = isPeri ? 0 : STARS_BELOW;
    if (head.isActive && (!isPeri || head.isOpen)) this.showStars(head.star ?? 0);
    else this.showStars(undefined);
  }

  protected showBoundary(word: string | undefined): void {
    const { starNameGrp, starNameImg } = this;
    if (starNameGrp) starNameGrp.visible = !!word;
    if (starNameImg) starNameImg.source = word ? ConstD.getPeriBoundarySlotNameImg(word) : undefined;
  }

  /** Draws up to three stars separately. Shows a higher number as text. */
  protected showStars(star: number | undefined): void {
    const { starList, starGrp, starNumTxt, starCom } = this;
    const count = starsInTier(star ?? 0);
    const isNumber = star !== undefined && count > MAX_SHOWN;
    if (starList) {
      starList.visible = star !== undefined && !isNumber;
      showLitStars(starList, starList.visible ? star! : 0);
    }
    if (starGrp) starGrp.visible = isNumber;
    if (starNumTxt) starNumTxt.text = isNumber ? String(count) : '';
    if (isNumber && starCom) starCom.data = litKind(star);
  }

  updateFilter(): void {
    const isGrey = this._isGrayEnable && this.head?.isActive === false;
    if (this.iconImg) this.iconImg.filters = isGrey ? FiltersUtils.GRAY_FILTER : null;
  }

  /** Fills parts that a skin state adds after the data was set. */
  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (!this.isReady || !this.head) return;
    if (name === 'qualityImg' || name === 'iconImg') this.updateBaseInfo();
    if (name === 'starList' || name === 'starGrp') this.updateStar();
  }
}

/**
 * Icon of a companion that belongs to a bond. It has no red point, and also shows the stars of inactive companions.
 * Peris have no stars here.
 */
export class ComBattleHeadItem2 extends ComBattleHeadItem {
  protected override defaultSkin() {
    return findSkin('ComBattleHeadItem2Skin');
  }
  protected override get redType(): number {
    return 0;
  }

  override updateStar(): void {
    const { head } = this;
    if (!head) return;
    const isPeri = head.heroType === HeroType.PERI;
    this.showBoundary(isPeri ? head.starIconRes : '');
    const stars = head.isActive ? head.star : head.initStarLv;
    this.showStars(isPeri ? undefined : stars);
  }
}

export interface TipsBattleHeadItem extends PartsOf<typeof TipsBattleHeadItemSkin> {}

/** Icon of a companion in a tip. Shows only the picture and its frame. */
export class TipsBattleHeadItem extends ItemView<Pick<Head, 'quality' | 'headRes'>> {
  protected override defaultSkin() {
    return findSkin('TipsBattleHeadItemSkin');
  }

  override update(): void {
    if (!this.data) return;
    this.updateBaseInfo();
  }

  updateBaseInfo(): void {
    this.qualityImg.source = ConstD.getItemQuility(this.data.quality);
    this.updateImage(this.iconImg, this.data.headRes);
  }
}

classes.register('ComBattleHeadItem', ComBattleHeadItem);
classes.register('ComBattleHeadItem2', ComBattleHeadItem2);
classes.register('TipsBattleHeadItem', TipsBattleHeadItem);
