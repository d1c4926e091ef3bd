/*
 * Draws one bond as a cell: a quality background, an icon, and either its stars or the count of
 * its active companions. `update` reads the values from the `FetterInfo` in `data` and keeps no
 * copy, so it has to run again after the bond changes. The red dot depends on a flag that an owner
 * can switch off, and on whether the bond can be raised. `FetterScrollerItem` uses the cell in its
 * list, `FetterUpgradeWindow` as a fixed part.
 */
import { ConstD } from '#data/ConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import { litKind, showLitStars, starsInTier } from '#ui/widgets/starTiers';
import { Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import type { FetterItemSkin } from './skins';

/** Quality of the bonds whose icon has a shining effect. */
const SHINING = 7;
/** Highest number of stars that are drawn separately. A higher number is shown as text. */
const MAX_SHOWN = 3;
const INCOMPLETE = '#ffffff';
const COMPLETE = '#0c690e';

/** Returns the name of the image for a breakthrough level. */
export const breakImage = (grade: number) => `fetter_icon_quality_${NumberUtils.limit(grade, 1, 7)}`;
export const extraStars = (stars: number) => (stars > 0 ? Msg.getPHE('fetter_extra_star', stars) : '');

type Parts = PartsOf<typeof FetterItemSkin>;
/**
 * Merging with the class types the skin's parts as members without emitting fields for them.
 */
export interface FetterItem extends Omit<Parts, 'container'> {
  readonly container?: Parts['container'];
}

/** A bond in a list. Shows the stars of an active bond, and the number of active members of an inactive one. */
export class FetterItem extends ItemView<FetterInfo> {
  readonly #shine = new EffectSlot();
  #showsRed = true;

  protected override defaultSkin() {
    return findSkin('FetterItemSkin');
  }

  set_isShowRedPoint(flag: boolean): void {
    if (flag === this.#showsRed) return;
    this.#showsRed = flag;
    // Without data there is no key to bind yet. The flag is already stored, so `update` can make
    // the binding later.
    if (flag && this.data) this.bindItem(this, Red.CHAIN, this.data.redKeys);
    else this.unbindItem(this);
  }

  override update(): void {
    const chain = this.data;
    if (!chain) return;
    this.invalidateState();
    const isActive = chain.get_isActive();
    const breaks = chain.get_breakInfo();
    this.qualityBg.source = `fetter_quality_${chain.color}`;
    this.iconImg.source = chain.icon;
    this.iconNameImg.source = `${chain.icon}_t`;
    // Image 0 is for a bond without a breakthrough track. With a track the number is limited to 1
    // to 7, so level 0 gives image 1.
    const grade = breaks ? breakImage(breaks.get_lv()) : 'fetter_icon_quality_0';
    this.breakIconImg.source = isActive ? grade : undefined;
    this.canActivedImg.visible = chain.canActive;
    this.canStarImg.visible = chain.canStar;
    this.#shine.show(
      this.container,
      ConstD.getUIEffect('tubiao_effect/'),
      chain.color === SHINING ? 'idle' : '',
    );
    // The stars exclude breakthroughs here. With star level 2 and breakthrough level 1,
    // `#showStars` gets 2 and 1, and the 1 becomes the extra text.
    if (isActive) this.#showStars(chain.get_starInfo().get_level(), breaks?.get_lv() ?? 0);
    else this.#showProgress(chain);

    const { canBreak, canNormalUp, canSpecialUp } = chain;
    if (this.#showsRed && (canBreak || canNormalUp || canSpecialUp))
      this.bindItem(this, Red.CHAIN, chain.redKeys);
    else this.unbindItem(this);
  }

  #showProgress(chain: FetterInfo): void {
    const active = chain.get_progress();
    const all = chain.assistInfoArr.length;
    const color = active < all ? INCOMPLETE : COMPLETE;
    this.progressTxt.markup = Msg.getPHE('common_progress_5', active, all, color);
  }

  #showStars(star: number, extra: number): void {
    const count = starsInTier(star);
    const isNumber = count > MAX_SHOWN;
    // The two groups exclude each other. With a count of 3 the separate stars are shown. With 4
    // they are hidden and the text shows 4.
    show(this.starDataGrp, !isNumber);
    show(this.starGrp, isNumber);
    showLitStars(this.starDataGrp, isNumber ? 0 : star);
    this.starNumTxt.text = String(count);
    this.starCom.data = litKind(star);
    this.extraStarTxt.text = extraStars(extra);
  }

  protected override getCurrentState(): string {
    return this.data?.get_isActive() ? 'actived_state' : 'not_actived_state';
  }

  protected override removeUI(): void {
    this.#shine.dispose();
  }
}

classes.register('FetterItem', FetterItem);
