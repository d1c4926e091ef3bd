import { Login } from '#boot/Login';
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { serverSeconds } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { UnOpenShow } from '#player/functions/tables';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { formatCycleTimeStr } from '#ui/common/texts';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { showPresses } from '../widgets/pressing';
import { enter, entryOf } from './entries';
import type { ActivityIconSkin } from './skins';

/** Code of the red point for activities that the server lists. */
const DYNAMIC_RED = 41_010;
const SEVEN_DAYS = 70_040;

/**
 * Capability of the host page that a game feature requires, by the feature's `funcId`. Not every host has
 * these capabilities.
 */
const CAPABILITIES: Readonly<Record<number, string>> = {
  71020: 'favoritesToDesktop',
  71030: 'followWechat',
  71040: 'share',
  [Feature.TREASURE_CHEST]: 'share',
  [Feature.PLATFORM_VIP]: 'miniGameVIP',
  90070: 'miniGameVIP',
};
const NOT_ON_BYTEDANCE = Feature.TREASURE_CHEST;

/** Events after which the picture of an icon is updated, by the icon's `funcId`. */
const LOOKS: Readonly<Record<number, readonly string[]>> = {
  [SEVEN_DAYS]: [Events.sevenDaysKnown, Events.sevenDaysTaken],
  [Feature.OPENING_PACKS]: [Events.openPacksKnown],
  [Feature.DRAWS]: [Events.drawButtonsChanged],
};

type Look = readonly [icon?: string | number, title?: string];

/**
 * Functions that return the icon and title pictures, by the icon's `funcId`. Other icons use the columns
 * `icon` and `titleRes`.
 */
const IMAGES: Readonly<Record<number, (row: Loaded<'OpenFunctionData'>) => Look>> = {
  71061: () => [(pageSetting('$serverData') ?? pageSetting('$param'))?.backicon as string | undefined],
  [SEVEN_DAYS]() {
    const icon = use('Welfarehall')?.getResObj()?.icon;
    return icon ? [icon, `t_${icon}`] : [];
  },
  [Feature.OPENING_PACKS]: ({ titleRes }) => [
    `zdtop_kfhl${Math.min(NewFunction.openServerDay(), 3)}`,
    titleRes,
  ],
  [Feature.DRAWS]: ({ icon, titleRes }) => [`${icon ?? ''}${hasTreasureOffer() ? '_up' : ''}`, titleRes],
};

/** Returns whether a treasure altar currently has a discount or a raised draw limit. */
function hasTreasureOffer(): boolean {
  const cycleIds = use('SeekTreasure')?.registerCycleIdMap.keys() ?? [];
  return [...cycleIds].some(id => CronUtils.instance.getDefaultStartTime(id));
}

/**
 * Time at which a game feature ends, in seconds of the server's clock. The key is the feature's `funcId`.
 * `event` is sent when this time has changed.
 */
const ENDS: Readonly<Record<number, { readonly event?: string; readonly end: () => number | undefined }>> = {
  [Feature.SERVER_OPENING]: { event: Events.openingGoalsKnown, end: () => use('ServerOpenCon')?.maxEndTime },
  [Feature.TIME_LIMITS]: {
    event: Events.activitiesChanged,
    end: () => use('TimeLimitCon')?.endTime(Feature.TIME_LIMITS),
  },
  // The challenges 1 to 4 have the IDs from 90030.
  ...Object.fromEntries(
    [1, 2, 3, 4].map(id => [
      90_029 + id,
      { event: Events.challengesKnown, end: () => use('TimeChallengeCon')?.getEndTime(id) },
    ]),
  ),
  70023: { end: () => Player.in?.overLord?.preEndTime },
};

export interface ActivityIconView extends PartsOf<typeof ActivityIconSkin> {}

/** Icon that opens the window of a game feature. Shows the remaining time and a red point. */
export class ActivityIconView extends View {
  static override skin = 'ActivityIconSkin';
  funcId = 0;
  /** Location of the group that contains this icon. 1 to 4 are in the home city. */
  locationType = 0;
  /** Row of the icon's game feature in `OpenFunctionData`. Undefined before the first update. */
  cfg: Loaded<'OpenFunctionData'> | undefined;
  /** End of the game feature in seconds of the server's clock. 0 if it has no end. */
  endTime = 0;
  readonly #glow = new EffectSlot();
  override commands = [
    Events.activitiesChanged,
    Events.openingGoalsKnown,
    Events.challengesKnown,
    Events.functionStateChanged,
    Events.sevenDaysKnown,
    Events.sevenDaysTaken,
    Events.openPacksKnown,
    Events.drawButtonsChanged,
  ];

  constructor() {
    super();
    this.touchChildren = false;
  }

  get isShowEffect(): boolean {
    return !!this.cfg?.isShowEffect;
  }

  /** Always false if the host doesn't support the icon's game feature. */
  override get visible(): boolean {
    return super.visible;
  }
  override set visible(value: boolean) {
    const isVisible = value && isOffered(this.funcId);
    if (isVisible && this.isReady) this.updateIcon();
    super.visible = isVisible;
    this.dispatch('change_visible');
  }

  protected override addUI(): void {
    super.addUI();
    showPresses(this);
    this.addL(this, 'tap', this.onClick);
  }

  override update(): void {
    this.cfg ??= Data.getItem('OpenFunctionData', this.funcId);
    if (!this.cfg) return;
    this.regFunc(this, this.funcId);
    this.registerRedTip();
    this.regRedTip();
    this.updateIcon();
    this.updateEffect();
    this.updateRemainingTime();
    if (this.funcId === Feature.ACHIEVEMENTS) this.regUI(this, 'ZC-ZSAN');
  }

  override command(...[code]: Heard<this>): void {
    if (LOOKS[this.funcId]?.includes(code)) this.updateIcon();
    if (code === Events.functionStateChanged || ENDS[this.funcId]?.event === code) this.updateRemainingTime();
  }

  updateIcon(): void {
    const row = Data.getItem('OpenFunctionData', this.funcId);
    if (!row || !this.icon) return;
    const isOpen = NewFunction.isOpen(row.id) && NewFunction.isShow(row.id);
    if (!isOpen && row.unOpenShowType === UnOpenShow.HIDDEN) return;
    const [icon, title] = IMAGES[this.funcId]?.(row) ?? [row.icon, row.titleRes];
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(icon ?? '')));
    this.updateImage(this.title, ConstD.getOpenFunctionIcon(title));
  }

  updateEffect(): void {
    const [folder, scale] =
      this.skinName === 'ActivityIconSkin' ? ['guangquan02/', 0.6] : ['guangquan/', 0.5];
    this.effect.scale.set(scale);
    this.#glow.show(this.effect, ConstD.getUIEffect(folder), this.isShowEffect ? 'idle' : undefined);
  }

  updateRemainingTime(): void {
    if (!this.timeGrp) return;
    this.addCycle(1000, this.onTick);
    this.onTick();
  }

  onTick(): void {
    // Reads the end again each time, because the next daily challenge begins without an event.
    this.endTime = ENDS[this.funcId]?.end() || 0;
    const remaining = Math.max(0, this.endTime - serverSeconds());
    this.timeGrp.visible = remaining > 0;
    if (remaining) this.timeTxt.text = formatCycleTimeStr(remaining);
    else this.removeTask(this.hashCode);
  }

  /** Shows the red point that `entries.ts` defines for the icon. */
  registerRedTip(): void {
    const { red, isRedById } = entryOf(this.funcId);
    if (red) this.bindItem(this, red, isRedById ? [this.funcId] : []);
  }

  /** Shows a red point while an activity that the server lists has a reward for the player. */
  regRedTip(): void {
    if (!entryOf(this.funcId).isDynamic) return;
    const check = () => use('DynamicActivityCon')?.checkEntry(this.funcId);
    this.regRed(this, DYNAMIC_RED, check, this, [], 'TR', { x: -15, y: 15 });
  }

  onClick(): void {
    enter(this.funcId, this.locationType >= 1 && this.locationType <= 4);
  }

  protected override removeUI(): void {
    this.#glow.dispose();
  }
}

/** Returns whether the host supports the game feature. */
function isOffered(funcId: number): boolean {
  const capability = CAPABILITIES[funcId];
  if (capability && Login.isWanBaGame && pageHas('canIShow') && !callPage('canIShow', capability))
    return false;
  return funcId !== NOT_ON_BYTEDANCE || !PlatformUtils.isBytedance();
}

classes.register('ActivityIconView', ActivityIconView);
