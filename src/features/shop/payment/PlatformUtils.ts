import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { callPage, pageSetting, setPageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Functor } from '#platform/core/Functor';
import { GameConfig } from '#platform/core/GameConfig';
import { Utils } from '#platform/core/Utils';
import { screen } from '#platform/engine/screen';
import { CostGate } from './CostGate';

type Rec = Record<string, unknown>;

/** Data of a payment for the host page. */
export interface PayOrder extends Rec {
  readonly wid: number;
  readonly txid: string;
  readonly goodsId: number;
  readonly price?: number;
}

/** Player's balance on the platform and the price of an order. */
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

const PENDING_MS = 2000;
const WANBA = ['wanba', 'wanba_ts', 'qzone'];

// Kinds of logs
const TASK_DONE = 5;
const STAGE_PASSED = 6;
const RECHARGED = 7;

/**
 * Milliseconds until the payment sheet covers the game. Taps are ignored until then, so that a double tap orders
 * once.
 */
const SHEET_OPENS = 800;

const loginData = (): Rec => pageSetting('$serverData') ?? {};
const dateOf = (seconds: number) => (seconds > 0 ? DateUtils.formatTime(seconds * 1000) : '');
const nextStage = (): number => use('Player')?.stageHelp?.nextRoundCfg?.id ?? 0;

/** Payments, and calls to the platform that runs the game. */
export class PlatformUtils extends CostGate {
  /** Data of the platform's login. */
  static serverData: Rec | undefined = undefined;
  /** A payment has started and is not confirmed yet. */
  static isPaying = false;
  /** Result of a platform's gift that is shown once the main view is open. */
  static goodsExchangeInfo: GiftExchange | undefined = undefined;

  static transformToRMB(ingots: number): number {
    return ingots / (Data.getSystemParam('INGOT_EXCHANGE_RATIO') || 1);
  }

  /** Not used by the client itself. */
  static isTencentPlat(): boolean {
    return false;
  }

  static isBytedance(): boolean {
    return App.isBytedance;
  }

  // Payment

  /** Called when the server has prepared an order: the host page opens the payment sheet. */
  static onBuyGoods(
    ret: number,
    txid: string,
    wid: number,
    userdata: string,
    serverid: number,
    goodsId: number,
  ): void {
    if (isRefused(ret)) return;
    screen.stage?.touch.ignore(SHEET_OPENS);
    const order = orderOf(wid, txid, userdata, serverid, goodsId);
    if (PlatformUtils.isIOSAndWanBa) {
      App.addL(App.APPEVENT_PAUSE, PlatformUtils.onAppPause, PlatformUtils);
      PlatformUtils.isPaying = true;
    }
    if (!PlatformUtils.isIosPayOpen(true)) return;
    if (!PlatformUtils.canPay(true) || PlatformUtils.needCertification()) return;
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
      use('UI')?.openUI('TencentNewsRecharge', balance);
    });
  }

  static get isIOSAndWanBa(): boolean {
    return Utils.getOSInfo() === 'IOS' && WANBA.includes(String(loginData().platform));
  }

  /** Shows a message if the server doesn't confirm the payment soon after the platform's window has opened. */
  static onAppPause(): void {
    App.removeL(App.APPEVENT_PAUSE, PlatformUtils.onAppPause, PlatformUtils);
    Functor.delay(() => {
      if (!PlatformUtils.isPaying) return;
      PlatformUtils.isPaying = false;
      Prompt.msgId('pvip_charge_problem');
    }, PENDING_MS);
  }

  /** Opens the identity verification if it is still required. */
  static needCertification(): boolean {
    const isNeeded = App.isHortor && !!loginData().realname && !pageSetting('platform')?.isCertification;
    if (isNeeded) use('UI')?.openUI('FcmVerificationView');
    return isNeeded;
  }

  // Reports to the platform

  static reportUserInfo(): void {
    const player = use('Player');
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
    const player = use('Player');
    const log: Rec = { rid: player?.rid ?? 0 };
    if (kind === TASK_DONE) log.step = data.taskId ?? 0;
    if (kind === STAGE_PASSED && player) Object.assign(log, { level: player.level, rank_now: nextStage() });
    if (kind === RECHARGED) {
      Object.assign(log, { money: data.money, pay_what: data.pay_what ?? '' });
      if (player) {
        Object.assign(log, {
          rank_now: nextStage(),
          surplusdiamond: player.ingot,
          level: player.level,
          power: player.ability,
          order_id: data.order_id,
        });
      }
    }
    callPage('postGameLog', kind, log);
  }

  static cpConsumeLog(kind: number, goodsId: number): void {
    callPage('cp_consume_act_log', kind, goodsId);
  }

  // Features of the platform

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
    if (!kept || !use('UI')?.isOpen('MainView')) return;
    PlatformUtils.goodsExchangeInfo = undefined;
    const { result, repeat, goodsId } = kept;
    const giftData = Data.getItem('PlatformGiftData', goodsId);
    if (giftData) use('UI')?.openUI('QQVipShareWindowView', { result, repeat, giftData });
  }

  /** Lets the platform add its own icon. */
  static checkVipSDK(): void {
    const host = pageSetting('platform') as { addCrossVipIcon?(root: unknown): void } | undefined;
    host?.addCrossVipIcon?.(App.uiRoot);
  }
}

/** Host pages expect the keys in this order. */
function orderOf(wid: number, txid: string, userdata: string, serverid: number, goodsId: number): PayOrder {
  const player = use('Player');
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
