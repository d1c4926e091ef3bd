import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { Group } from '#platform/kit/Group';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { BUFF_TIP } from '../../Tips';
import { EffectSlot } from '../EffectSlot';
import { show } from '../show';
import type { BuffIconItemSkin } from '../skins';
import { qualityEffect, SHINING } from './GoodsItem_Normal';

export interface BuffRecord {
  readonly buffCfg?: Loaded<'BuffDataNew'>;
  readonly buffId?: number;
  readonly buffLevel?: number;
  /** Whether the buff is unlocked. True by default. Only used by the buff's tip. */
  readonly isUnlock?: boolean;
  readonly conditionTxt?: string;
  readonly showLevel?: boolean;
  readonly grade?: number;
}

/** Width and height in pixels of the icons for which the effects were drawn. */
const DRAWN = 100;

export interface BuffIconItem extends Partial<PartsOf<typeof BuffIconItemSkin>> {}

/** Icon of a buff with its description. A tap opens the details. */
export class BuffIconItem extends ItemView<BuffRecord> {
  /** Second group in which the buff's effect is shown. Only some skins contain this group. */
  declare readonly cEffect: Group | undefined;
  tipType: number | undefined;
  /** Set if the buff's tip should use the same skin as this icon. */
  isUseSameItem = true;
  /** Template for the text with the level. {0} is replaced by the level. */
  lvFormat: string | undefined;
  #opensTip = true;
  readonly #lights = [new EffectSlot(), new EffectSlot()];

  protected override defaultSkin() {
    return findSkin('BuffIconItemSkin');
  }

  get showTip(): boolean {
    return this.#opensTip;
  }
  set showTip(value: boolean) {
    if (typeof value !== 'boolean' || value === this.#opensTip) return;
    this.#opensTip = value;
    this.#explain();
  }

  get #row(): Loaded<'BuffDataNew'> | undefined {
    return this.data?.buffCfg ?? Data.getItem('BuffDataNew', this.data?.buffId ?? 0);
  }

  protected override addUI(): void {
    super.addUI();
    if (this.effect) this.effect.touchEnabled = this.effect.touchChildren = false;
    if (this.qualityImg) this.addL(this.qualityImg, 'resize', this.#fitLights);
  }

  override update(): void {
    const row = this.#row;
    show(this.noItemGrp, !row);
    show(this.hasItemGrp, !!row);
    this.#explain();
    if (!row) return;
    const { qualityImg, qualityCirImg, iconImg, buffNameTxt, descTxt } = this;
    const { id, color = 0, name, icon } = row;
    const level = this.data.buffLevel;
    if (qualityImg) qualityImg.source = color ? ConstD.getItemQuility(color) : undefined;
    if (qualityCirImg) qualityCirImg.source = color ? ConstD.getBuffCirQuility(color) : undefined;
    if (iconImg) this.updateImage(iconImg, ConstD.getBuffIconUrl(icon));
    this.#showLevel(level);
    if (buffNameTxt) buffNameTxt.markup = ColorUtils.getTextByQuality(name, color);
    if (descTxt) descTxt.markup = Data.getBuffDesc(id, level || 1);

    const { folder, action } = qualityEffect(color);
    for (const [index, holder] of [this.effect, this.cEffect].entries()) {
      this.#lights[index].show(holder, folder, color >= SHINING ? action : undefined);
    }
    this.#fitLights();
  }

  #showLevel(level: number | undefined): void {
    if (this.lvGrp) this.lvGrp.visible = !!level;
    if (!this.lvTxt || !level) return;
    if (this.lvFormat) this.lvTxt.markup = StringUtils.format(this.lvFormat, level);
    else this.lvTxt.text = level;
  }

  #explain(): void {
    if (this.showTip && this.isEntered && this.#row) {
      const params = this.isUseSameItem ? { skinName: this.skinName } : undefined;
      this.attachTip(this, this.tipType || BUFF_TIP, this.data, params);
    } else this.detachTip(this);
  }

  #fitLights(): void {
    const scale = this.qualityImg ? this.qualityImg.width / DRAWN : 1;
    for (const holder of [this.effect, this.cEffect]) holder?.scale.set(scale);
  }

  protected override removeUI(): void {
    for (const light of this.#lights) light.dispose();
  }
}

/** Buff icon without a tip. */
export class BuffIconItem2 extends BuffIconItem {
  override get showTip(): boolean {
    return false;
  }
  override set showTip(_value: boolean) {}
}

classes.register('BuffIconItem', BuffIconItem);
classes.register('BuffIconItem2', BuffIconItem2);
