/*
 * Shows the floors of the guild's tower in a list and the details of the selected floor beside it.
 * `#boss` is the selected floor, and almost everything on the right side and the requests of the
 * buttons depend on it. `update` chooses it when the window opens, a tap in the list replaces it,
 * and `command` redraws as much as an event requires. The data comes from `PartyPersonalBoss.in`.
 * The rows of the list refresh themselves when their floor is passed.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { headOf } from '#ui/widgets/icons/showHead';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { TabBarItem1 } from '#ui/widgets/tabs/TabBarItem1';
import type { GuildPersonalInfo } from './GuildPersonalInfo';
import { FIGHT_RED, PartyPersonalBoss, SWEEP_RED } from './PartyPersonalBoss';
import type { GuildBossTabItemViewSkin, GuildBossViewSkin } from './skins';

/**
 * Red point of a single row in the list. It is bound together with the ID of the floor.
 */
const FLOOR_RED = 20_524;
/** Number of floors on a page of the list. */
const TABS = 10;
/** Milliseconds until the list of floors has its layout. */
const FILLING = 5;

/** Returns the percentage by which the boss of a floor is weaker now. */
const reductionOf = (boss: GuildPersonalInfo): string =>
  boss.getPercent(PartyPersonalBoss.in?.getBossRankList(boss.id).length ?? 0);

export interface GuildBossView extends PartsOf<typeof GuildBossViewSkin> {}

/** Window of the guild's tower. Each member climbs its floors alone. The parameter is the ID of the floor to select. */
export class GuildBossView extends PanelView<number | string> {
  static override skin = 'GuildBossViewSkin';
  override commands = [
    Events.partyPerBossMaxIdChanged,
    Events.guildFloorsKnown,
    Events.guildFloorPassed,
    Events.guildFloorSwept,
  ];
  readonly #figure = new FigureSlot();
  /**
   * Floor whose details are shown. It is undefined until `update` has found one, so the methods
   * that use it check it first.
   */
  #boss: GuildPersonalInfo | undefined;
  /**
   * Handle of the timer that waits to select the floor, or 0 if none is waiting.
   */
  #turning = 0;

  protected override initUI(): void {
    this.killList.itemRenderer = 'SingleItemView';
    listNamedRewards(this.killList, 3);
  }

  protected override addUI(): void {
    super.addUI();
    RedManager.onOpen(FIGHT_RED, false);
    this.onTap(this.challengeBtn, () => {
      // Reads `#boss` at the time of the tap, so the handler stays valid when another floor is
      // selected.
      if (this.#boss) PartyPersonalBoss.in?.reqChallengePartyPerBoss(this.#boss.id);
    });
    this.onTap(this.mopBtn, () => {
      if (this.#boss) PartyPersonalBoss.in?.reqMopPartyPerBoss(this.#boss.id);
    });
    this.onTap(this.recordBtn, () => UI.in.openUI('GuildRecordListView', this.#passes));
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.firstHead, () => {
      // The first entry is the member named beside the portrait. If nobody has passed the floor,
      // the tap does nothing.
      const [first] = this.#passes;
      if (first) Player.in?.getAnotherPlayerInfo(first.name);
    });
    // Redraws just the floor. Filling the list again would also scroll it back to the start of a
    // page.
    this.addL(this.tabList, 'itemTap', ({ data }: DisplayEvent<ItemTap<GuildPersonalInfo>>) => {
      this.#boss = data.item;
      this.#showFloor();
    });
    // The scroll position can't be right until the list has its height, and that can change
    // several times while the rows are created. The first change starts the timer, the following
    // ones are ignored while it runs, and `#select` then runs once for all of them.
    this.onProperty(this.tabList, 'contentHeight', () => {
      if (this.#turning) return;
      this.#turning = this.after(FILLING, () => {
        // Cleared first, so that a later change of the height can start a new timer.
        this.#turning = 0;
        this.#select();
      });
    });
    this.addCycle(SECOND, () => this.#showTime());
  }

  protected override onOpen(): void {
    // Forgets the floor of the previous opening. Otherwise `??=` in `update` would keep it and
    // ignore the new parameter.
    this.#boss = undefined;
  }

  override update(): void {
    const bosses = PartyPersonalBoss.in;
    if (!bosses) return;
    // The parameter can be a number or text: 12 and "12" both give 12. A missing one gives NaN.
    const wanted = Number.parseInt(String(this.params), 10);
    // Keeps a floor that is already selected. Otherwise the floor from the parameter comes first,
    // then the default floor.
    this.#boss ??= bosses.getBossInfo(wanted) ?? bosses.getDefaultBossInfo();
    this.#showAll();
  }

  override command(...[code]: Heard<this>): void {
    // A sweep just affects the buttons. When the floors become known, the default floor replaces
    // the current selection and everything is drawn again. The remaining events concern the
    // details of the selected floor.
    if (code === Events.guildFloorSwept) this.#showButtons();
    else if (code === Events.guildFloorsKnown) {
      this.#boss = PartyPersonalBoss.in?.getDefaultBossInfo();
      this.#showAll();
    } else this.#showFloor();
  }

  protected override removeUI(): void {
    // Undoes the state of this opening. If `#turning` kept its old value, the listener for the
    // height would take a timer for pending and never select a floor at the next opening.
    this.tabList.selectedIndex = -1;
    this.#turning = 0;
    this.#figure.dispose();
  }

  /**
   * Members who have passed the selected floor. The result is an empty array if no floor is
   * selected, so callers can take the first entry without a check.
   */
  get #passes() {
    return (this.#boss && PartyPersonalBoss.in?.getBossRankList(this.#boss.id)) ?? [];
  }

  #showAll(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    // The list gets a new array with the same floor objects, so `#select` can still find the
    // current floor by identity.
    this.tabList.collection = [...(PartyPersonalBoss.in?.bossInfoList ?? [])];
    this.#select();
    this.#showFloor();
    this.#showTime();
    const { id = 0 } = this.#boss ?? {};
    this.bindItem(this.challengeBtn, FIGHT_RED, [id]);
    this.bindItem(this.mopBtn, SWEEP_RED, [id]);
  }

  /** Selects the current floor in the list, and scrolls to the page that contains it. */
  #select(): void {
    // `indexOf` returns -1 for a floor that isn't in the list, and the first one is selected
    // instead.
    const index = Math.max(0, this.tabList.collection?.indexOf(this.#boss) ?? 0);
    this.tabList.selectedIndex = index;
    // Scrolls by whole pages: index 23 is on page 2, counted from 0, so the offset is twice the
    // height of the scroller. This requires that ten rows are as high as the scroller.
    this.tabList.scrollV = Math.floor(index / TABS) * this.tabScroller.height;
  }

  #showTime(): void {
    const left = PartyPersonalBoss.in?.resetTime() ?? 0;
    // The remaining time is rounded down to whole seconds. Once nothing is left, a fixed text
    // takes its place.
    this.timeTxt.text =
      left > 0
        ? DateUtils.formatShortChineseTimespan(Math.floor(left / SECOND))
        : Msg.getContent('common_on_reset');
  }

  // Floor

  #showFloor(): void {
    const boss = this.#boss;
    if (!boss) return;
    this.passList.collection = boss.passRewards;
    this.killList.collection = boss.firstRewards;
    // The weakening depends on how many entries the floor's ranking has. An empty text means none,
    // and the whole group is hidden.
    const reduction = reductionOf(boss);
    this.reductionGrp.visible = !!reduction;
    this.reductionTxt.text = reduction;
    this.clearedImg.visible = boss.state === 1;
    this.ownMaxTxt.text = Player.in?.partyPerBossMaxId ?? 0;
    this.guildMaxTxt.text = PartyPersonalBoss.in?.maxBossId ?? 0;
    // The portrait and the name belong to the first entry of the ranking. Without one, a text for
    // "none" and an empty head are shown, so nothing remains from the floor selected before.
    const [first] = this.#passes;
    this.firstNameTxt.text = first?.name ?? Msg.getContent('common_null');
    this.firstHead.setHeadIcon(first ? headOf({ icon: first.icon, avatarId: first.icon }) : '');
    this.#showButtons();
    this.#figure.show(this.bossGrp, boss.bossPic);
    this.#showProgress();
  }

  #showButtons(): void {
    const boss = this.#boss;
    if (!boss) return;
    // Leads to one of three states: a text if the floor can't be challenged, the sweep button if
    // it can be swept, or else the challenge button.
    const isOpen = boss.canChallenge();
    const maySweep = boss.canMopUp();
    show(this.stateTxt, !isOpen);
    // A floor with a state other than 0 is reported as killed. With state 0, the previous floor
    // has to be passed first.
    if (!isOpen)
      this.stateTxt.text = Msg.getContent(boss.state ? 'common_killed' : 'common_pass_pre_round_first');
    show(this.mopBtn, maySweep);
    // Sweeping takes precedence, so the two buttons are never visible together.
    show(this.challengeBtn, isOpen && !maySweep);
  }

  /** Shows the next special reward of the tower, and the number of the floor that gives it. */
  #showProgress(): void {
    const milestone = PartyPersonalBoss.in?.getProgressReward();
    // When the tower has no further special reward, the group disappears.
    show(this.progressGrp, !!milestone);
    if (!milestone) return;
    const item = milestone.getProgressItem();
    this.progressItem.data = item;
    this.progressTxt.text = Msg.getParam('party_boss_reward_msg', [milestone.id, item?.name ?? '']);
  }
}

export interface GuildBossTabItemView extends PartsOf<typeof GuildBossTabItemViewSkin> {}

/**
 * Row for a floor in the list. It shows either that the floor is cleared or by how much its boss
 * is weaker.
 */
export class GuildBossTabItemView extends TabBarItem1 {
  static override skin = 'GuildBossTabItemViewSkin';
  override commands = [Events.guildFloorPassed];

  constructor() {
    super();
    this.grow = 0;
  }

  /**
   * The base class doesn't know the type of the data, so it is narrowed here once for the other
   * methods.
   */
  get #boss(): GuildPersonalInfo | undefined {
    return this.data as GuildPersonalInfo | undefined;
  }

  override updateLabel(): void {
    const boss = this.#boss;
    if (!boss) return;
    this.labelDisplay.text = Msg.getPHE('denta_floor_num', boss.id) + boss.bossName;
    const isCleared = boss.state === 1;
    // A cleared floor shows no reduction, even if other members have passed it too.
    const reduction = isCleared ? '' : reductionOf(boss);
    this.clearedBg.visible = isCleared;
    show(this.clearedTxt, isCleared);
    show(this.reductionImg, !!reduction);
    this.reductionTxt.text = reduction;
  }

  override redPoint(): void {
    // Binds the red point to this floor's ID, so each row has a state of its own.
    if (this.#boss) this.bindItem(this, FLOOR_RED, [this.#boss.id]);
  }

  /**
   * Each row hears about every passed floor, but just the one with the matching ID redraws itself.
   */
  override command(...[, { id }]: Heard<this>): void {
    if (id === this.#boss?.id) this.update();
  }
}

classes.register('GuildBossView', GuildBossView);
classes.register('GuildBossTabItemView', GuildBossTabItemView);
