/*
 * Shows one activity as a row and opens its links, shop, rules or reward. `update` redraws the
 * whole row from the activity's record, while `command` redraws only the counter or the progress
 * when an event concerns them. Rows are reused for other activities, so each step of `update` also
 * has to undo what the previous activity set. Taps on links check that the feature is open, and
 * mostly also that the activity is in its cycle. The sealed boss, `BEFAIL_BOSSES`, is a special
 * case with a health bar and a reward to collect.
 */
import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { ActivityInfo } from '#player/activities/ActivityInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { show } from '#ui/widgets/show';
import { COUNTERS } from './counters';
import type { ActivityCommonItemViewSkin } from './skins';

/**
 * Type of the red point on `getBtn`. The link button of the same activity has its own type in
 * `RED_POINTS`.
 */
const BEFAIL_REWARD = 20_613;
const OPEN_TIME = '#0c690e';
const OTHER_TIME = '#c00c0c';

/** States of the skin by the activity's `type`. */
const STATES: Readonly<Record<number, string>> = { 2: 'label_state', 3: 'progress_bar_state' };

/** Types of the red points on the link buttons. The key is the activity's `funcId`. */
const RED_POINTS: Readonly<Record<number, number>> = {
  [Feature.WORLD_BOSSES]: 20_301,
  [Feature.SCRAMBLE_BOSSES]: 20_302,
  [Feature.LADDER]: 20_100,
  [Feature.TOURNAMENT]: 20_103,
  [Feature.DUEL_LADDER]: 20_102,
  [Feature.CAMP_WARS]: 20_603,
  [Feature.DEMON_SLAYING]: 121_000,
  [Feature.DEMON_TOWERS]: 20_614,
  [Feature.ESCORTS]: 20_602,
  [Feature.IMPERIAL_EXAM]: 20_604,
  [Feature.CROSS_SERVER_BOSS]: 20_201,
  [Feature.TROUBLED_BATTLEGROUND]: 20_606,
  [Feature.GUILD_BEAST]: 20_610,
  [Feature.KING_HONOR]: 20_202,
  [Feature.PASSION_CHAT]: 20_607,
  [Feature.BEFAIL_BOSSES]: 20_612,
};

export interface ActivityCommonItemView extends PartsOf<typeof ActivityCommonItemViewSkin> {}

/** Row of an activity. Shows the times and rewards of the activity, and has buttons that open it. */
export class ActivityCommonItemView extends ItemView<ActivityInfo> {
  static override skin = 'ActivityCommonItemViewSkin';
  /**
   * Skin that `shopBtn` has at the start. It is the fallback for activities that don't name their
   * own.
   */
  #shopSkin = '';
  override commands = [
    Events.sealedBossChanged,
    Events.partyBossCountChanged,
    Events.examChampionChanged,
    Events.functionStateChanged,
  ];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_2;
    // Must be read before the first `update`, which overwrites `skinName`.
    this.#shopSkin = this.shopBtn.skinName;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.linkBtn, this.onTapLinkBtn);
    this.onTap(this.commonBtn, this.#onCommon);
    // This button shows while the world bosses are out of their cycle and `linkBtn` is hidden, so
    // it shares the handler of that button.
    this.addL(this.timeBtn, 'tap', this.onTapLinkBtn);
    this.addL(this.shopBtn, 'tap', this.#onShop);
    this.addL(this.introductionBtn, 'tap', this.#onRules);
    this.addL(this.getBtn, 'tap', this.#onGet);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // The rest of the method doesn't wait for the answer. It draws the state known now, and
    // `sealedBossChanged` redraws the progress later.
    if (data.funcId === Feature.BEFAIL_BOSSES) Player.in?.bossBefail?.reqBossBefailInfo();
    this.currentState = STATES[data.type] ?? 'common_state';
    this.#showButtons(data);
    this.#showCommon(data);
    this.#showCounter(data);
    this.#showProgress(data);
    this.#showRefresh(data);
    // Both buttons are bound on each update, with 0 if there is no red point, so that a reused row
    // doesn't keep the type of the previous activity.
    this.bindItem(this.linkBtn, RED_POINTS[data.funcId] ?? 0);
    this.bindItem(this.getBtn, data.funcId === Feature.BEFAIL_BOSSES ? BEFAIL_REWARD : 0);
    this.regUI(this, `HDDT-HDLBX:${data.id}`);
    // Passes the current record, because the row may show another activity when the guide calls this function.
    this.regGuide(`ActivityCommonItemView.onTapLinkBtn:${data.id}`, () => this.#follow(data));
  }

  override command(...[code, event]: Heard<this>): void {
    const { data } = this;
    if (!data) return;
    // The order of the tests matters: `event.funcId` is read only for `functionStateChanged`, and
    // a change of another feature leaves the row as it is.
    if (code === Events.partyBossCountChanged || code === Events.examChampionChanged) this.#showCounter(data);
    else if (code === Events.sealedBossChanged || event.funcId === data.funcId) this.#showProgress(data);
  }

  // Parts of the row

  #showButtons(info: ActivityInfo): void {
    // Other activities pass at once. For world bosses, a missing controller counts as out of cycle
    // and hides the link button.
    const canFight = info.funcId !== Feature.WORLD_BOSSES || use('WorldBossCon')?.isInCycle();
    show(this.introductionBtn, !!info.rules);
    show(this.commonBtn, !!(info.btnLinkType && info.btnLinkParam));
    show(this.shopBtn, !!info.shopLinkParam);
    // Needs both the type and the parameter of the link, whereas the shop button needs only its
    // parameter.
    show(this.linkBtn, !!(info.textLinkType && info.textLinkParam && canFight));
    this.shopBtn.skinName = info.shopBtnSkin || this.#shopSkin;
    this.linkServerFlag.visible = info.isLink;
  }

  #showCommon(info: ActivityInfo): void {
    this.updateImage(this.bgImg, info.res ? ConstD.getActivityItemBg(info.res) : '');
    this.itemList.collection = info.showItemArr;
    const cycle = colored(info.isInCycle ? OPEN_TIME : OTHER_TIME, info.cycleDesc);
    this.timeTxt.markup = Msg.getPHE('common_activity_cycle_time', cycle) + PHE.format(info.doubleDesc);
  }

  #showCounter({ funcId }: ActivityInfo): void {
    // The counter is computed anew on each call, so the events for the party boss and the exam
    // only have to call this method again.
    this.extraTxt.markup = COUNTERS[funcId]?.() ?? '';
  }

  /**
   * Shows exactly one of four things: the lock if the feature is closed, otherwise the link
   * buttons, the reward button or the notice that the boss isn't back yet. An activity without a
   * `funcId` counts as open.
   */
  #showProgress(info: ActivityInfo): void {
    const isOpen = !info.funcId || NewFunction.isOpen(info.funcId);
    let canEnter = true;
    let hasReward = false;
    if (info.funcId === Feature.BEFAIL_BOSSES) {
      const boss = Player.in?.bossBefail;
      canEnter = info.isInCycle && !!boss?.isLive;
      // A reward is offered only while the boss can't be entered, so `getBtn` and `btnGroup` never
      // show together.
      hasReward = !canEnter && !!boss?.hasReward();
      this.#showBar(canEnter ? (boss?.bossInfo.hp ?? 0) : 0, boss?.bossInfo.maxHp);
    }
    show(this.btnGroup, isOpen && canEnter);
    show(this.getBtn, isOpen && hasReward);
    show(this.notRefreshBtn, isOpen && !canEnter && !hasReward);
    this.lockGroup.visible = !isOpen;
    this.unlockLevelLab.text = isOpen ? '' : (info.funcCfg.unOpenShowDes ?? '');
  }

  #showBar(value: number, maximum = 0): void {
    // Without a known maximum, 1 prevents a division by zero in the label.
    this.bar.maximum = maximum || 1;
    // Rounds down: 350 of 1200 gives 29 %, and a boss with 5 of 1000 left already shows 0 %.
    this.bar.labelFunction = (now, max) => `${Math.floor((100 * now) / max)} % `;
    this.bar.value = value;
  }

  #showRefresh({ funcId }: ActivityInfo): void {
    const boss =
      funcId === Feature.WORLD_BOSSES && NewFunction.isOpen(funcId) ? use('WorldBossCon') : undefined;
    // The opposite of `canFight` in `#showButtons` for an open feature. If the controller is
    // missing, neither the time nor the link button shows.
    const isWaiting = !!boss && !boss.isInCycle();
    show(this.timeBtn, isWaiting);
    if (!isWaiting) return;
    const next = DateUtils.formatTime(boss.getNextRefreshTime(), 'HH:mm');
    this.timeBtn.label = Msg.getPHE('common_next_refresh_time', next);
  }

  // Taps on the buttons of the row

  onTapLinkBtn(): void {
    this.#follow(this.data);
  }

  #follow(info: ActivityInfo): void {
    if (isOpenNow(info)) LinkUtils.openTypeLink(info.textLinkType, info.textLinkParam, ['ActivityHallView']);
  }

  #onCommon(): void {
    const { data } = this;
    if (isOpenNow(data)) LinkUtils.openTypeLink(data.btnLinkType, data.btnLinkParam);
  }

  #onShop(): void {
    const { data } = this;
    // Checks only the feature and not the cycle, so the shop can be opened between cycles too.
    if (isFunctionOpen(data)) LinkUtils.openTypeLink(data.shopLinkType, data.shopLinkParam);
  }

  #onRules(): void {
    if (this.data) UI.in.openUI('IntroductionView', { content: PHE.format(this.data.rules) });
  }

  #onGet(): void {
    if (this.data?.funcId === Feature.BEFAIL_BOSSES) Player.in?.bossBefail?.reqGetBossBefailAward();
  }
}

/** Tells whether the activity's game feature is open. If not, shows the reason. */
const isFunctionOpen = ({ funcId }: ActivityInfo): boolean => !funcId || NewFunction.isOpen(funcId, true);

function isOpenNow(info: ActivityInfo): boolean {
  // Comes first, so that a closed feature shows only its own reason and not the message about the
  // cycle as well.
  if (!isFunctionOpen(info)) return false;
  if (!info.isInCycle) Prompt.msgId('activity_hall_not_in_cycle');
  return info.isInCycle;
}

classes.register('ActivityCommonItemView', ActivityCommonItemView);
