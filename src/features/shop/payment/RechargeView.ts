/*
 * Lists the goods that can be bought with real money and shows how far the player is from the next
 * VIP level. The window takes its goods from `VipManager` and keeps them in a field, because the
 * first-purchase banner is worked out from that same list and must be refreshed after it. A full
 * update redraws everything, while events redraw just the part they affect. A tapped row passes
 * its goods ID to `VipManager`, and both classes read purchase counts from there.
 */
import { ConstD } from '#data/ConstD';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import type { View } from '#ui/View';
import { show } from '#ui/widgets/show';
import { nextLevel } from '../nextLevel';
import { showStars } from '../starBalance';
import type { RechargeItemViewSkin, RechargeViewSkin } from './skins';

type Goods = Row<'ChargeData'>;

/** Returns whether goods are normal ingots, and neither a month card nor a fund. */
const isOrdinary = ({ type }: Goods) => type !== 2 && type !== 3;
const boughtCount = (id: number): number | undefined => VipManager.instance?.rechargeListMap.get(id);

export interface RechargeView extends PartsOf<typeof RechargeViewSkin> {}

/** Window in which the player buys ingots. Also shows the progress to the next VIP level. */
export class RechargeView extends DialogView {
  static override skin = 'RechargeViewSkin';
  /**
   * Kept from the last `#showGoods`, so that events about VIP or the first charge can recheck the
   * banner without fetching the list again.
   */
  #goods: readonly Goods[] = [];
  override commands = [
    Events.vipPointChanged,
    Events.vipLevelChanged,
    Events.firstChargeChanged,
    Events.paidGoodsArrived,
  ];

  protected override initUI(): void {
    this.itemList.layout = new GridLayout({ columns: 3, gap: 13 });
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.itemList.scrollV = 0;
    showStars(this);
  }

  override update(): void {
    this.#showGoods();
    this.#showVip();
  }

  /**
   * Newly arrived goods replace the whole list, which rechecks the banner too. The other events
   * leave the list and its rows alone.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.paidGoodsArrived) {
      this.#showGoods();
      return;
    }
    this.#showVip();
    this.#showFirstCharge();
  }

  #showGoods(): void {
    this.#goods = VipManager.instance?.getRechargeDatas() ?? [];
    this.itemList.collection = [...this.#goods];
    this.#showFirstCharge();
  }

  #showFirstCharge(): void {
    // The strict comparison means that goods without a recorded count don't raise the banner; one
    // ordinary entry with a count of 0 is enough.
    const isOffered = this.#goods.some(goods => isOrdinary(goods) && boughtCount(goods.id) === 0);
    show(this.firstCharge, isOffered);
    this.imageFlag.currentState = isOffered ? '0' : '1';
  }

  #showVip(): void {
    const vip = VipManager.instance;
    const player = Player.in;
    if (!vip || !player) return;
    const { vipLevel, vipPoint } = player;
    const isSuper = vip.isShowSvip(vipLevel);
    this.vipTypeImg.source = isSuper ? 'word_svip' : 'word_vip';
    this.vipLvTxt.text = FontMerge.getKey(isSuper ? 'vip_8' : 'vip_4', vip.getShowLevel(vipLevel));
    // The highest level has no next row, so the fallback 0 becomes 1 and the bar never gets a
    // maximum of 0.
    this.vipBar.maximum = Math.max(1, vip.getVipData(vipLevel + 1)?.exp ?? 0);
    // The bar counts total points, not those gained since the last level: with 420 points and a
    // threshold of 500 it shows 420 of 500, and `needTxt` gets 80.
    this.vipBar.value = vipPoint;

    const next = nextLevel();
    show(this.nextGrp, !!next);
    show(this.fullTxt, !next);
    if (this.vipBar.labelDisplay) this.vipBar.labelDisplay.visible = !!next;
    if (!next) return;
    this.needTxt.text = FontMerge.getKey('recharge_1', next.needed);
    this.nextLvTxt.text = FontMerge.getKey('recharge_1', next.shown);
    this.nextTypeImg.source = next.isSuper ? 'recharge_word_7' : 'recharge_word_2';
  }
}

export interface RechargeListItemView extends PartsOf<typeof RechargeItemViewSkin> {}

/** Row with goods that cost real money. */
export class RechargeListItemView extends ItemView<Goods> {
  static override skin = 'RechargeItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, this.#buy);
  }

  override update(): void {
    if (!this.data) return;
    const { id, url = '', multiple } = this.data;
    this.updateImage(this.iconImg, ConstD.getChargePic(url));
    this.updateImage(this.priceImg, ConstD.getChargePic(`text/${url}`));
    this.updateImage(this.titleImg, ConstD.getChargePic(`title/${url}`));
    // Unlike the window's banner, a missing count is also treated as a first purchase here. At
    // most one of the two marks below is shown.
    const isFirst = !boughtCount(id);
    showTimes(this.firstMark, isFirst ? multiple?.first : 0);
    showTimes(this.specialMark, isFirst ? 0 : multiple?.Notfirst);
  }

  #buy(): void {
    if (this.data) VipManager.instance?.buyGoods(this.data.id);
    else Prompt.msg('charge error no goodsID!');
  }
}

/** Shows by how much the ingots are multiplied. The states of `mark` have names such as "2" and "1.5". */
function showTimes(mark: View, times = 0): void {
  show(mark, times > 0);
  // Whole numbers skip `toPrecision`, which would turn 2 into "2.0" and miss the state "2"; 1.5
  // gives "1.5".
  if (times > 0) mark.currentState = Number.isInteger(times) ? String(times) : times.toPrecision(2);
}

classes.register('RechargeView', RechargeView);
classes.register('RechargeListItemView', RechargeListItemView);
