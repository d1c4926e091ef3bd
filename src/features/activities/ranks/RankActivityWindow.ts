/*
 * Fills a dialog with a whole ranking, one list row for each entry of the activity's
 * `showListArr`. The window hands over that list and shows the value type, the player's own rank
 * and a description of the refresh cycle. Each row item then draws one `RankRow`, with its texts
 * in the colour of the place. The value passes through `valuesOf`, `formatAmount` and the row's
 * own format before it becomes markup. Both classes are registered by name, and the list's skin
 * selects its item renderer by the same string.
 */
import { ColorUtils } from '#data/ColorUtils';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { toCss } from '#platform/engine/text/color';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { colored } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showFirst } from '#ui/widgets/showFirst';
import type { RankActivityData } from './RankActivityData';
import { type RankRow, TOP_PLACES } from './rankPlaces';
import type { RankActivityWindowItemSkin, RankActivityWindowSkin } from './skins';

/** Type of the ranking by recharges. This ranking shows amounts of real money instead of ingots. */
const RECHARGES = 2;
/** Types of the rankings whose value format has two placeholders. Both are filled with 0. */
const OF_TWO_VALUES: readonly unknown[] = [6, 7];

const OTHER_PLACES = 0x86310c;

/**
 * Merges with the class below, so that the type checker accepts the skin's parts as fields of the
 * class. It creates nothing at runtime.
 */
export interface RankActivityWindowItem extends PartsOf<typeof RankActivityWindowItemSkin> {}

export class RankActivityWindowItem extends ItemView<RankRow> {
  static override skin = 'RankActivityWindowItemSkin';

  override update(): void {
    const { data: row } = this;
    if (!row) return;
    const { rank, name = '' } = row;
    // The presence of the field decides, not its value, so a row with `rankRechargeTotal: 0` still
    // gets `state_2`. The skin leaves out `timeTxt` in `state_1`.
    this.currentState = 'rankRechargeTotal' in row ? 'state_2' : 'state_1';
    // Ranks start at 1 but the array at 0, so rank 1 takes entry 0. A rank without an entry gets
    // the common colour.
    const color = ColorUtils.RANK_COLORS[rank - 1] ?? OTHER_PLACES;
    const isTop = rank <= TOP_PLACES;
    this.rankImg.visible = isTop;
    if (isTop) this.rankImg.currentState = String(rank);
    this.rankNumTxt.visible = !isTop;
    this.rankNumTxt.text = String(rank);
    this.bg_1.visible = this.itemIndex % 2 === 0;
    this.bg_2.visible = !this.bg_1.visible;
    showFirst(this, this.firstBg, rank === 1);
    this.nameTxt.text = name;
    this.timeTxt.text = DateUtils.formatTime(1000 * (Number(row.submitTime) || 0), 'MM-dd hh:mm:ss');
    for (const label of [this.rankNumTxt, this.nameTxt, this.timeTxt]) label.textColor = color;

    const value = PHE.format(String(row.clientValueForm ?? ''), valuesOf(row).map(formatAmount));
    const hexadecimal = toCss(color);
    this.valueTxt.markup = colored(hexadecimal, value);
  }
}

const formatAmount = (amount: number): string => CurrencyConstD.formatMoney(amount);

/**
 * Returns one number for each placeholder of the row's format. A value of "50" with type 1 gives
 * [50], while type 6 gives [0, 0] whatever the value is. A missing or non-numeric value counts as
 * 0.
 */
function valuesOf({ clientType, value }: RankRow): number[] {
  const amount = Number(value) || 0;
  if (OF_TWO_VALUES.includes(clientType)) return [0, 0];
  return [clientType === RECHARGES ? PlatformUtils.transformToRMB(amount) : amount];
}

export interface RankActivityWindow extends PartsOf<typeof RankActivityWindowSkin> {}

/** Window with all places of a ranking. */
export class RankActivityWindow extends DialogView<RankActivityData> {
  static override skin = 'RankActivityWindowSkin';

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    const { params: activity } = this;
    if (!activity) return;
    this.itemList.collection = activity.showListArr;
    this.valueTypeTxt.text = activity.typeDesc;
    this.rankNumTxt.text = activity.myRankStr;
    // The text takes two lookups: the ranking's entry in `RankData` gives the ID of a cycle, and
    // `CycleData` gives the description of this cycle. If either finds nothing, the label is
    // empty.
    const cycle = Data.getOppItem('RankData', activity.rankName)?.refreshTimeReal;
    this.refreshTxt.text = (cycle && Data.getItem('CycleData', cycle)?.desc) || '';
  }
}

classes.register('RankActivityWindowItem', RankActivityWindowItem);
classes.register('RankActivityWindow', RankActivityWindow);
