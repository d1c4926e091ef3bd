import { Data } from '#data/Data';
import { LogType } from '#data/LogType';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { callPage, pageSetting, setPageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { GameConfig } from '#platform/core/GameConfig';
import { afterRequests } from '#platform/core/remote/answers';
import { Utils } from '#platform/core/Utils';
import { screen } from '#platform/engine/screen';
import { UI } from '#ui/UI';
import { Player } from '../Player';
import { CostGate } from './CostGate';
import { canPay, isIosPayOpen, openPay } from './realMoney';

type Rec = Record<string, unknown>;

/** Data of a payment that the game passes to the host page. */
export interface PayOrder extends Rec {
  readonly wid: number;
  readonly txid: string;
  readonly goodsId: number;
  readonly price?: number;
}

/** Money in the player's account on the platform, and the price of the order to pay. */
export interface Balance {
  readonly balance: number;
  readonly costNum: number;
  readonly param: PayOrder;
}

interface GiftExchange {
  readonly result: number;
  readonly repeat: number;
  readonly goodsId: number;
}

/** Milliseconds in which the server should confirm a payment. */
const PENDING_MS = 2000;
/** Names of platforms on which the game waits for this confirmation on iOS. */
const WANBA = ['wanba', 'wanba_ts', 'qzone'];

/** Milliseconds until the platform's payment dialog covers the game. Taps are ignored in this time. */
const SHEET_OPENS = 800;
/**
 * Milliseconds in which a further order opens no payment dialog. Slow lines and phones need several seconds to show the
 * dialog. A player who taps another offer in the meantime would get two dialogs, and could pay twice or for the wrong offer.
 */
const ONE_ORDER = 5000;
/** Timer of the last order that has opened a dialog. 0 if the next order may open one. */
let orderTimer = 0;
/** Allows another payment dialog, but only after the server has answered all orders that were sent so far. */
export function endOrder(): void {
  const ended = orderTimer;
  clearTimeout(ended);
  afterRequests(() => {
    if (orderTimer === ended) orderTimer = 0;
  });
}
// The player has closed the dialog, or has returned from another app.
App.addL(App.APPEVENT_RESUME, endOrder);

const loginData = (): Rec => pageSetting('$serverData') ?? {};
const dateOf = (seconds: number) => (seconds > 0 ? DateUtils.formatTime(seconds * 1000) : '');
const nextStage = (): number => Player.in?.stageHelp?.nextRoundCfg?.id ?? 0;

/** Payments, and calls to the platform on which the game runs. */
export class PlatformUtils extends CostGate {
  /** Data that the platform has sent at the login. */
  static serverData: Rec | undefined;
  /** Whether the game waits for the server to confirm a payment. Only used if `isIOSAndWanBa` is true. */
  static isPaying = false;
  /** Result of claiming a platform's gift. It is shown when the main view opens. */
  static goodsExchangeInfo: GiftExchange | undefined;

  static readonly openPay = openPay;
  static readonly canPay = canPay;

  static transformToRMB(ingots: number): number {
    return ingots / (Data.getSystemParam('INGOT_EXCHANGE_RATIO') || 1);
  }

  /** Unused in this project, but kept for extensions. */
  static isTencentPlat(): boolean {
    return false;
  }

  static isBytedance(): boolean {
    return App.isBytedance;
  }

  /** Called when the server has created an order. Opens the platform's payment dialog. */
  static onBuyGoods(
    ret: number,
    txid: string,
    wid: number,
    userdata: string,
    serverid: number,
    goodsId: number,
  ): void {
    if (isRefused(ret) || orderTimer) return;
    screen.stage?.touch.ignore(SHEET_OPENS);
    const order = orderOf(wid, txid, userdata, serverid, goodsId);
    if (PlatformUtils.isIOSAndWanBa) {
      App.addL(App.APPEVENT_PAUSE, PlatformUtils.onAppPause, PlatformUtils);
      PlatformUtils.isPaying = true;
    }
    if (!isIosPayOpen(true)) return;
    if (!canPay(true) || PlatformUtils.needCertification()) return;
    orderTimer = Functor.delay(endOrder, ONE_ORDER);
    if (loginData().platform !== 'txnews') {
      callPage('sdk_buyGoods', order, '');
      return;
    }
    callPage('sdk_get_balance', (record?: { balance?: number }) => {
      const balance: Balance = {
        ...record,
        balance: record?.balance || 0,
        costNum: (order.price ?? 0) * 10,
        param: order,
      };
      UI.in.openUI('TencentNewsRecharge', balance);
    });
  }

  static get isIOSAndWanBa(): boolean {
    return Utils.getOSInfo() === 'IOS' && WANBA.includes(String(loginData().platform));
  }

  /**
   * Called when the platform's payment dialog covers the game. Shows a message if the server doesn't confirm the
   * payment soon.
   */
  static onAppPause(): void {
    App.removeL(App.APPEVENT_PAUSE, PlatformUtils.onAppPause, PlatformUtils);
    Functor.delay(() => {
      if (!PlatformUtils.isPaying) return;
      PlatformUtils.isPaying = false;
      Prompt.msgId('pvip_charge_problem');
    }, PENDING_MS);
  }

  /**
   * Returns whether the player must pass an identity check before a payment. If so, also opens the window for this
   * check.
   */
  static needCertification(): boolean {
    const isNeeded = App.isHortor && !!loginData().realname && !pageSetting('platform')?.isCertification;
    if (isNeeded) UI.in.openUI('FcmVerificationView');
    return isNeeded;
  }

  static reportUserInfo(): void {
    const player = Player.in;
    if (!App.isHortor || !player) return;
    callPage('reportUserInfo', {
      creat_at: DateUtils.formatTime(player.firstLogin * 1000),
      pid: player.rid,
      name: player.name,
      rank: nextStage(),
      diamond: player.ingot,
      level: player.level,
      last_time: dateOf(player.uplineTime),
      allmoney: player.rechargeMoneyTotal * 10,
      last_paytime: dateOf(player.rechargeTime),
      vip: player.vipLevel,
      server: GameConfig.REGION_ID,
    });
  }

  static postGameLog(kind: number, data: Rec = {}): void {
    if (!kind || loginData().platform !== 'hortormini') return;
    const player = Player.in;
    const log: Rec = { rid: player?.rid ?? 0 };
    if (kind === LogType.TASK_DONE) log.step = data.taskId ?? 0;
    if (kind === LogType.STAGE_PASSED && player) {
      log.level = player.level;
      log.rank_now = nextStage();
    }
    if (kind === LogType.RECHARGED) {
      log.money = data.money;
      log.pay_what = data.pay_what ?? '';
      if (player) {
        log.rank_now = nextStage();
        log.surplusdiamond = player.ingot;
        log.level = player.level;
        log.power = player.ability;
        log.order_id = data.order_id;
      }
    }
    callPage('postGameLog', kind, log);
  }

  static cpConsumeLog(kind: number, goodsId: number): void {
    callPage('cp_consume_act_log', kind, goodsId);
  }

  static showShare(): void {
    setPageSetting('$share_callback', () => use('ShareCon')?.weChatShareSuccess());
    callPage('sdk_showShare');
    const shares = use('GameShareManager');
    if (shares) shares.flag = true;
    App.dispatch(Events.sharing);
  }

  static focusGame(): void {
    callPage('sdk_showFocus');
  }

  static keepGame(): void {
    callPage('sdk_desktop');
    use('GameShareManager')?.setCollectState();
  }

  static onPlatformGiftAward(result: number, repeat: number, goodsId: number): void {
    PlatformUtils.goodsExchangeInfo = { result, repeat, goodsId };
    PlatformUtils.checkExchangeGoods();
  }

  static checkExchangeGoods(): void {
    const kept = PlatformUtils.goodsExchangeInfo;
    if (!kept || !UI.in.isOpen('MainView')) return;
    PlatformUtils.goodsExchangeInfo = undefined;
    const { result, repeat, goodsId } = kept;
    const giftData = Data.getItem('PlatformGiftData', goodsId);
    if (giftData) UI.in.openUI('QQVipShareWindowView', { result, repeat, giftData });
  }

  /** Asks the platform to show its own icon in the game. */
  static checkVipSDK(): void {
    const host = pageSetting('platform') as { addCrossVipIcon?(root: unknown): void } | undefined;
    host?.addCrossVipIcon?.(App.uiRoot);
  }
}

/** Returns the data of a purchase order. The sequence of the keys matters to the host pages. */
function orderOf(wid: number, txid: string, userdata: string, serverid: number, goodsId: number): PayOrder {
  const player = Player.in;
  const row = Data.getItem('ChargeData', goodsId);
  return {
    wid,
    txid,
    userdata,
    serverid,
    username: player?.name,
    rid: player?.rid,
    level: player?.level,
    goodsId,
    ingot: player?.ingot,
    vipLevel: player?.vipLevel,
    rechargeMoneyTotal: (player?.rechargeMoneyTotal ?? 0) * 10,
    ...(row && { subject: row.name, desc: row.desc, price: row.price }),
  };
}

classes.register('com.PlatformUtils', PlatformUtils);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.sharing]: undefined;
  }
}
