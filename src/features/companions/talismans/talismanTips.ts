import { ColorUtils } from '#data/ColorUtils';
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { TalismanEquipItem } from '#player/items/index';
import { BaseTip } from '#player/tips/BaseTip';
import { colored } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import type {
  TalismanItemTipSkin,
  TalismanLockTipsViewSkin,
  TalismanPropItemSkin,
  TalismanSpiritInfoTipsViewSkin,
} from './skins';
import { TalismanCon } from './TalismanCon';
import type { TalismanSlotInfo } from './TalismanSlotInfo';

const VALUE = '#ebd8ca';
const BONUS = '#56a3eb';

interface PropLine extends Partial<Prop> {
  readonly baseValue?: number;
  /** Fraction by which the slot's level raises the value: 0.35 is 35 percent. */
  readonly _rate?: number;
}

export interface TalismanPropItemView extends PartsOf<typeof TalismanPropItemSkin> {}

/** Line with an attribute and the value that the slot's level adds. */
export class TalismanPropItemView extends ItemView<PropLine> {
  static override skin = 'TalismanPropItemSkin';

  override update(): void {
    const { name = '', cname, value: own, baseValue, _rate = 0 } = this.data ?? {};
    if (!(name || cname)) return;
    const full = own || baseValue || 0;
    const value = PropUtils.getAttrCeilValue(full, name) || 0;
    const bonus = PropUtils.getAttrCeilValue(_rate * full, name) || 0;
    this.propTxt.markup =
      colored(VALUE, `${cname || Data.getOppProp(name)?.cname || ''}：${value}`) +
      (bonus ? colored(BONUS, ` + ${bonus}`) : '');
  }
}

type Parts = Omit<PartsOf<typeof TalismanItemTipSkin>, 'panelBottomView'>;
interface Tip extends Parts {
  readonly panelBottomView: BaseTip['panelBottomView'];
}

function qualityOf({ quality }: TalismanEquipItem | TalismanSlotInfo): string {
  const word = Msg.getContent('common_quality_chinese').split(',')[quality] ?? '';
  return ColorUtils.getTipsTextByQuality(word, quality);
}

/** Shows a talisman of the bag or of a slot in a tip. The slot can be empty. */
function showTalisman(tip: Tip, shown: TalismanEquipItem | TalismanSlotInfo): void {
  const [item, atts] = 'item' in shown ? [shown.item, shown.levelAttWithRate] : [shown, shown.getBaseAtts()];
  tip.goodsItem.data = item;
  tip.panelBottomView.title = item?.itemTipsColorName ?? '';
  tip.qualityTxt.markup = qualityOf(shown);
  tip.powerNumView.text = Math.round(shown.ability);
  tip.skillNameTxt.text = shown.buffName;
  tip.skillDescTxt.markup = shown.buffDesc;
  tip.propList.collection = atts;
}

/** Talisman to describe. `currentState` is 1 for the talisman of a slot, and 2 for a talisman in the bag. */
type Told =
  | { readonly currentState: '1'; readonly info: TalismanSlotInfo }
  | { readonly currentState: '2'; readonly info: TalismanEquipItem };

export interface TalismanInfoTipView extends PartsOf<typeof TalismanSpiritInfoTipsViewSkin> {}

/** Window that describes a talisman. If the talisman is in the bag, a button puts it into the selected slot. */
export class TalismanInfoTipView extends DialogView<Told> {
  static override skin = 'TalismanSpiritInfoTipsViewSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.equipBtn, this.#wear);
  }

  override update(): void {
    const told = this.params;
    if (!told) return;
    this.currentState = told.currentState;
    showTalisman(this, told.info);
    if (told.currentState === '2') return;
    const slot = told.info;
    this.rateTxt.text = slot.bufferRate;
    this.orderTxt.text = slot.gradeDesc;
    this.soulList.collection = [...slot.soulAtt];
  }

  /** Puts the talisman into the selected slot. Refuses if another slot wears a talisman of the same equipment part. */
  #wear(): void {
    const talismans = TalismanCon.in;
    if (!talismans || this.params?.currentState !== '2') return;
    const { idx, equipPart } = this.params.info;
    const { currentSelcet } = talismans;
    const isWorn = talismans
      .viewGetSlotList()
      .some((slot, place) => place !== currentSelcet && !slot.isEmpty && slot.equipPart === equipPart);
    if (isWorn) Prompt.msgId('talisman_equip_unique');
    else talismans.useTalismanEquip(currentSelcet + 1, idx);
  }
}

export interface TalismanItemTip extends Parts {}

/** Tip for the icon of a talisman. */
export class TalismanItemTip extends BaseTip {
  static override skin = 'TalismanItemTipSkin';

  override update(): void {
    const item = this.tipVo?.data as TalismanEquipItem | undefined;
    if (!item) return;
    showTalisman(this, item);
  }
}

export interface TalismanLockTipsView extends PartsOf<typeof TalismanLockTipsViewSkin> {}

/** Window in which the player locks or unlocks a talisman. Locked talismans can't be dismantled. */
export class TalismanLockTipsView extends DialogView<TalismanEquipItem> {
  static override skin = 'TalismanLockTipsViewSkin';
  override autoClose = true;
  override commands = [Events.talismanLocked];

  protected override addUI(): void {
    super.addUI();
    const lock = (isLocked: boolean) => {
      if (this.params) TalismanCon.in?.talismanLock(this.params.idx, isLocked);
    };
    this.onTap(this.lockBtn, () => lock(true));
    this.onTap(this.unlockBtn, () => lock(false));
  }

  override update(): void {
    if (!this.params) return;
    showTalisman(this, this.params);
    this.command();
  }

  override command(): void {
    const held = BagItems.in?.getItemByIdx(this.params?.idx ?? 0) as TalismanEquipItem | undefined;
    this.unlockBtn.visible = !!held?.isLock;
    this.lockBtn.visible = !held?.isLock;
  }
}

classes.register('TalismanPropItemView', TalismanPropItemView);
classes.register('TalismanInfoTipView', TalismanInfoTipView);
classes.register('TalismanItemTip', TalismanItemTip);
classes.register('TalismanLockTipsView', TalismanLockTipsView);
