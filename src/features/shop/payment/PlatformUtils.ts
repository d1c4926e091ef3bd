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
import { coverGame } from '#platform/core/remote/turns';
import { Utils } from '#platform/core/Utils';
import { CostGate } from './CostGate';

type Rec = Record<string, unknown>;

/** What the host page needs to know to take a payment. */
export interface PayOrder extends Rec {
  readonly wid: number;
  readonly txid: string;
  readonly goodsId: number;
  readonly price?: number;
}

/** What the player has with the platform, and what the order costs there. */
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

// Kinds of logs.
const TASK_DONE = 5;
const STAGE_PASSED = 6;
const RECHARGED = 7;

const loginData = (): Rec => pageSetting('$serverData') ?? {};
const dateOf = (seconds: number) => (seconds > 0 ? DateUtils.formatTime(seconds * 1000) : '');
const nextStage = (): number => use('Player')?.stageHelp?.nextRoundCfg?.id ?? 0;

/** What the game has to do with money and with the platform around it. */
export class PlatformUtils extends CostGate {
  /** What the platform's login gave. */
  static serverData: Rec | undefined = undefined;
  /** A payment was begun that the platform has not confirmed. */
  static isPaying = false;
  /** The result of a platform's gift, until the main view can show it. */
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

  // The payment road

  /** The server has prepared an order: the host page takes it from here. Two fast taps on a price mean one. */
  static onBuyGoods(
    ret: number,
    txid: string,
    wid: number,
    userdata: string,
    serverid: number,
    goodsId: number,
  ): void {
    if (isRefused(ret)) return;
    coverGame();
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

  /** The platform's own window took over. Had the payment gone through, the server would soon say so. */
  static onAppPause(): void {
    App.removeL(App.APPEVENT_PAUSE, PlatformUtils.onAppPause, PlatformUtils);
    Functor.delay(() => {
      if (!PlatformUtils.isPaying) return;
      PlatformUtils.isPaying = false;
      Prompt.msgId('pvip_charge_problem');
    }, PENDING_MS);
  }

  /** Opens the window where players prove who they are, when they still have to. */
  static needCertification(): boolean {
    const isNeeded = App.isHortor && !!loginData().realname && !pageSetting('platform')?.isCertification;
    if (isNeeded) use('UI')?.openUI('FcmVerificationView');
    return isNeeded;
  }

  // What the platform is told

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

  // What the platform offers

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

  /** Some platforms put an icon of their own over the game. */
  static checkVipSDK(): void {
    const host = pageSetting('platform') as { addCrossVipIcon?(root: unknown): void } | undefined;
    host?.addCrossVipIcon?.(App.uiRoot);
  }
}

/** In the order in which hosts expect the keys. */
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
    /** The player shares. */
    c98: undefined;
  }
}
