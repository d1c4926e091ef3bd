/*
 * Draws a twelve-cell turntable page whose prices depend on free spins, with a countdown to
 * `freeTime`. A tap on a buy button ends in `spin`, which hands the request to
 * `DynamicActivityCon`; the result comes back as `turntableSpun` and moves the light.
 * `RoulettePage.command` deals with the ranking events itself, so `onTurntable` receives just the
 * three turntable events. `showTimes` redraws prices, countdown and button label together.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { formatCycleTimeStr } from '#ui/common/texts';
import { show } from '#ui/widgets/show';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { MANY, RoulettePage } from './RoulettePage';
import { twelve } from './rings';
import type { DynamicRouletteStackViewSkin } from './skins';
import type { TurntableData } from './TurntableData';

export interface DynamicRouletteStackView
  extends Pick<PartsOf<typeof DynamicRouletteStackViewSkin>, 'bannerImg' | 'freeTime'> {}

/** Page of an operator's turntable with twelve cells. The player can buy one spin or ten. */
export class DynamicRouletteStackView extends RoulettePage<TurntableData> {
  static override skin = 'DynamicRouletteStackViewSkin';
  protected readonly ring = twelve;
  protected readonly logLines = 3;
  override commands = [
    Events.turntablesKnown,
    Events.turntableSpun,
    Events.turntableLogKnown,
    Events.activityOwnValue,
    Events.activityRankList,
    Events.pointRewardChanged,
    Events.pointsChanged,
  ];

  protected request(): void {
    DynamicActivityCon.in?.getTurntableOperHistory(this.id);
    this.requestRanking();
  }

  protected spin(times: number): void {
    DynamicActivityCon.in?.startTurnOper(this.id, times);
  }

  /**
   * `run` starts the light or finishes it at once and doesn't wait for it, so the new prices
   * appear while the light may still be moving. `turntablesKnown` ends in the last branch.
   */
  protected onTurntable(...[code, data]: Heard<this>): void {
    if (code === Events.turntableSpun) {
      this.run(data);
      this.showTimes();
    } else if (code === Events.turntableLogKnown) this.showLog();
    else this.showTimes();
  }

  override update(): void {
    super.update();
    const { turntable } = this;
    // `super.update` returns early without a record, but that doesn't end this method, so the
    // record is checked again before `banner` is read.
    if (!turntable) return;
    this.updateImage(this.bannerImg, ConstD.getRouletteImg(`bg/${turntable.banner}`));
  }

  #showPrices(): void {
    const { turntable } = this;
    if (!turntable) return;
    const texts = { money: 'common_progress_6', item: 'common_progress_5' };
    this.showPrice(this.costOne, turntable, texts);
    this.showPrice(this.costTen, turntable, texts, MANY);
  }

  protected override showTimes(): void {
    super.showTimes();
    // Updates the prices together with the time, because both prices are lower while a spin is free.
    this.#showPrices();
    const { freeTime = 0, isFree = false } = this.turntable ?? {};
    // `freeTime` is a server time in milliseconds. If it is 95000 ahead of `serverNow`, the text
    // below gets 95 seconds. If it has passed, or there is no record, `wait` is 0 and the text is
    // hidden.
    const wait = Math.max(0, freeTime - DateUtils.serverNow);
    // The inherited method calls `removeTask` first, so this cycle has to be added after it.
    if (wait) this.addCycle(1000, this.showTimes);
    this.freeTime.visible = wait > 0;
    this.freeTime.text = Msg.getPHE('double_eleven_turntable_free_time', formatCycleTimeStr(wait / 1000));
    this.buyOneBtn.label = Msg.getContent(isFree ? 'double_eleven_buy_one_free' : 'double_eleven_buy_one');
    show(this.costOne, !isFree);
  }
}

classes.register('DynamicRouletteStackView', DynamicRouletteStackView);
