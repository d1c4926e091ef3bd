/*
 * Draws a fourteen-cell turntable page with a jackpot bar and prices in money. Spins and requests
 * go to `DynamicActivityCon`, and `RoulettePage.command` drops events with the ID of another
 * turntable before `onTurntable` sees them. The bar reads `curVal` from the `JackpotInfo` record,
 * whose setter dispatches `poolChanged`. When the light has stopped, `present` opens the window
 * with all prizes and then arranges a separate one for the jackpot shares.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { showPaid } from './DynamicRouletteResultTips';
import type { JackpotInfo } from './JackpotInfo';
import { MANY, RoulettePage } from './RoulettePage';
import { fourteen } from './rings';
import type { DynamicRouletteStackViewSkin2 } from './skins';
import { POOL_SHARE } from './TurntableLogInfo';

export interface DynamicRouletteStackView2
  extends Pick<
    PartsOf<typeof DynamicRouletteStackViewSkin2>,
    'cursorGrp' | 'descTxt' | 'fullGrp' | 'poolBar' | 'poolCost' | 'ruleTxt' | 'titleImg'
  > {}

/** Page of an operator's turntable with fourteen cells. Some cells win a share of the jackpot. */
export class DynamicRouletteStackView2 extends RoulettePage<JackpotInfo> {
  static override skin = 'DynamicRouletteStackViewSkin2';
  protected readonly ring = fourteen;
  protected readonly logLines = 5;
  readonly #gleam = new EffectSlot();
  readonly #glow = new EffectSlot();
  override commands = [
    Events.poolSpun,
    Events.poolLogKnown,
    Events.poolChanged,
    Events.activityOwnValue,
    Events.activityRankList,
    Events.pointRewardChanged,
    Events.pointsChanged,
  ];

  protected request(): void {
    // A new `JackpotInfo` starts with `curVal` 0, so the bar stays empty until the size of the
    // jackpot is known.
    DynamicActivityCon.in?.reqPoolTurntablePoolNum(this.id);
    DynamicActivityCon.in?.getPoolTurntableHistory(this.id);
    this.requestRanking();
  }

  protected spin(times: number): void {
    DynamicActivityCon.in?.reqPoolTurntable(this.id, times);
  }

  protected onTurntable(...[code, data]: Heard<this>): void {
    if (code === Events.poolSpun) this.run(data);
    else if (code === Events.poolLogKnown) this.showLog();
    else this.updateTotalPool();
  }

  protected override present(items: readonly ItemLike[]): void {
    super.present(items);
    const paid = items.filter(({ id }) => id === POOL_SHARE);
    // Without the check of the length, a spin with no jackpot share would still open the second
    // window after the pause, with no item to show.
    if (paid.length) showPaid(paid, this.turntable?.moneyType);
  }

  override update(): void {
    super.update();
    const { turntable } = this;
    if (!turntable) return;
    const { moneyType: money, moneyNum, banner, bannerDesc, point } = turntable;
    this.showCost(this.costOne, 'common_progress_6', { money, num: moneyNum });
    // Ten spins cost exactly ten times one spin: with a `moneyNum` of 20, the button shows 200.
    // This record has no free spins to subtract.
    this.showCost(this.costTen, 'common_progress_6', { money, num: MANY * moneyNum });
    this.descTxt.text = bannerDesc;
    this.updateImage(this.titleImg, ConstD.getRouletteImg(`text/${banner}`, false));
    this.ruleTxt.text = Msg.getPHE('pool_turntable_point_rule', point);
    this.updateTotalPool();
    // Called again after the layout, because the position of `cursorGrp` depends on the width of `poolBar`.
    this.later(this.updateTotalPool);
  }

  private updateTotalPool(): void {
    const { moneyType = 0, curVal = 0, maxPool = 0 } = this.turntable ?? {};
    this.poolCost.haveNum_1 = curVal;
    this.showCost(this.poolCost, 'common_progress_4', { money: moneyType, num: maxPool });
    this.poolBar.maximum = maxPool;
    this.poolBar.value = curVal;
    // The background of the bar, which is grey on this page.
    const ground = this.poolBar.children.find(({ name }) => name === 'frame');
    if (ground) ground.filters = FiltersUtils.GRAY_FILTER;
    const shine = ConstD.getUIEffect('gq/');
    // With a `maxPool` of 0, `isFull` is true even for an empty jackpot, so the glow below also
    // checks that `maxPool` is above 0.
    const isFull = curVal >= maxPool;
    // Moves the cursor to the end of the filled part. With 300 of 1000 and a bar 400 wide, `left`
    // is 120. A jackpot of 1500 is cut to 1000, so the cursor stops at 400. The check of `maxPool`
    // avoids a division by 0.
    this.cursorGrp.left = maxPool > 0 ? (Math.min(curVal, maxPool) * this.poolBar.width) / maxPool : 0;
    // The two effects exclude each other: the cursor has its effect while the jackpot is partly
    // filled, and `fullGrp` has its own once it is full. `undefined` stands for no effect.
    this.#gleam.show(this.cursorGrp, shine, curVal > 0 && !isFull ? 'saoguang' : undefined);
    this.#glow.show(this.fullGrp, shine, isFull && maxPool > 0 ? 'xunhuan' : undefined);
  }

  protected override removeUI(): void {
    this.#gleam.dispose();
    this.#glow.dispose();
    super.removeUI();
  }
}

classes.register('DynamicRouletteStackView2', DynamicRouletteStackView2);
