import { SceneType } from '#data/scenes';
import { Msg } from '#framework/messages/Msg';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, isA, use } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { pay } from '../../common/pay';
import { UIView } from '../../UIView';
import { View } from '../../View';
import type { ReliveViewSkin } from './skins';

const PAID = 1;
const FREE = 2;

const inBossCity = () => use('SceneManager')?.sceneType === SceneType.CROSS_BOSS_CITY;

export interface ReliveView extends PartsOf<typeof ReliveViewSkin> {}

/**
 * Panel in the boss city for a dead player. Shows the time until the free revival, and a button for an immediate
 * revival. The price is shown after a tap on the button.
 */
export class ReliveView extends View {
  static override skin = 'ReliveViewSkin';

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.costGrp.visible = false;
    this.onTap(this.reliveBtn, this.#askToPay);
  }

  override update(): void {
    this.addCycle(SECOND, this.#tick);
    this.#tick();
  }

  #tick(): void {
    const bosses = use('CrossBossCon');
    const end = (inBossCity() && bosses?.reliveTime) || 0;
    const left = Math.max(0, Math.trunc(end - DateUtils.serverNow / SECOND));
    this.reliveTime.text = Msg.getPHE('common_relive_time', left);
    if (left > 0) return;
    this.removeTask(this.hashCode);
    if (!inBossCity()) return;
    Functor.delay(() => {
      // The server first reports the death, then the time of the revival. This time is therefore checked again
      // after a second.
      if ((bosses?.reliveTime ?? 0) <= DateUtils.serverNow / SECOND) bosses?.reliveCrossBoss(FREE);
      else if (this.stage) this.update();
    }, SECOND);
  }

  #askToPay(): void {
    if (!inBossCity()) return;
    const bosses = use('CrossBossCon');
    const question = Msg.getPHE('cross_boss_relive_prompt', bosses?.crossBossActivityInfo?.money);
    Prompt.confirm(question, '', '', () => bosses?.reliveCrossBoss(PAID), null, this);
  }

  /** The player is alive again, so there is nothing to pay for. */
  protected override removeUI(): void {
    Dialog.withdraw(this);
  }
}

interface Relive {
  /** Seconds until the free revival. */
  readonly reliveTime: number;
  /** Currency type of the price for an immediate revival. */
  readonly moneyType: number;
  readonly moneyNumber: number;
}

export interface WorldBossReliveView extends PartsOf<typeof ReliveViewSkin> {}

/** Window for the revival in the room of a world boss. The room closes the window. */
export class WorldBossReliveView extends UIView<Relive> {
  static override skin = 'ReliveViewSkin';
  override layerIndex = Layer.DIALOG;
  override isDecision = true;
  time = 0;
  #end = 0;

  protected override initUI(): void {
    this.costView.costForm_1 = '{$1}';
  }

  protected override addUI(): void {
    super.addUI();
    const { reliveTime = 0 } = this.params ?? {};
    this.#end = DateUtils.serverNow + SECOND * reliveTime;
    // `#tick` subtracts one when the window opens.
    this.time = reliveTime + 1;
    this.costGrp.visible = true;
    this.costGrp.touchEnabled = this.costGrp.touchChildren = false;
    this.onTap(this.reliveBtn, this.#pay);
  }

  override update(): void {
    if (!this.params) return;
    this.costView.currencyId_1 = this.params.moneyType;
    this.costView.costNum_1 = this.params.moneyNumber;
    this.addCycle(SECOND, this.#tick);
    this.#tick();
  }

  #tick(): void {
    // Calculates the remaining time from the server's clock, because phones pause timers while the game is in the
    // background.
    this.time = Math.min(this.time - 1, Math.ceil((this.#end - DateUtils.serverNow) / SECOND));
    if (this.time > 0) {
      this.reliveTime.text = Msg.getPHE('common_relive_time', this.time);
      return;
    }
    this.removeTask(this.hashCode);
    const room = use('SceneManager')?.room;
    if (isA(room, 'WorldRoom')) room.onWorldBossRelive();
  }

  #pay(): void {
    if (!this.params) return;
    const { moneyType, moneyNumber } = this.params;
    const price = { currencyArr: { moneyType, num: moneyNumber } };
    const send = () => use('WorldBossCon')?.reqWorldBossRelive();
    pay(this, price, { action: 'common_relive_now' }, send);
  }

  protected override removeUI(): void {
    Dialog.withdraw(this);
  }
}

classes.register('ReliveView', ReliveView);
classes.register('WorldBossReliveView', WorldBossReliveView);
