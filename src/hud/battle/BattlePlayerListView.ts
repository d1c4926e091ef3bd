/*
 * Shows either players or NPCs in one list, depending on the selected tab. Both kinds share the
 * collection `#rows`, so each method that fills it first checks that its tab is selected. In the
 * troubled battleground, the player tab also requests the ranking at intervals, and the event
 * `battlePointsRanked` then sorts the rows that are already in the list.
 */
import * as Events from '#framework/events';
import { classes, isA, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { Agent } from '#scene/agents/Agent';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import type { BattlePlayerListItemView } from './BattlePlayerListItemView';
import type { BattlePlayerListViewSkin } from './skins';

const PLAYERS = 0;
const NPCS = 1;
/** Number of the ranking by points. */
const BY_POINTS = 0;
/** Milliseconds between two requests for the ranking. */
const REFRESH_INTERVAL = 5000;

export interface BattlePlayerListView extends PartsOf<typeof BattlePlayerListViewSkin> {}

/**
 * Lists the other players and the NPCs in the city. When the player taps a name, the player's avatar walks to
 * that player or NPC.
 */
export class BattlePlayerListView extends View {
  static override skin = 'BattlePlayerListViewSkin';
  readonly #rows = new ListCollection<any>();
  /**
   * True while the cycle of ranking requests runs. It prevents `updatePlayerList`, which runs for
   * every added or removed agent, from starting a second cycle.
   */
  #isRefreshing = false;
  override commands = [
    Events.cityAgentAdded,
    Events.cityAgentRemoved,
    Events.npcAdded,
    Events.npcRemoved,
    Events.battlePointsRanked,
  ];

  protected override initUI(): void {
    this.hurtRankList.collection = this.#rows;
  }

  protected override addUI(): void {
    super.addUI();
    this.tabBar.selectedIndex = PLAYERS;
    // No row is selected when the view opens.
    this.hurtRankList.selectedIndex = -1;
    this.addL(this.tabBar, 'itemTap', this.update);
    this.addL(this.hurtRankList, 'itemTap', event => this.#goTo(event.data));
    this.addL(this.foldGroup, 'tap', this.#fold);
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.cityAgentAdded || code === Events.cityAgentRemoved) this.updatePlayerList();
    else if (code === Events.battlePointsRanked) this.sortPlayerList();
    else this.updateNpcList();
  }

  /**
   * Calls both methods, but the one whose tab isn't selected returns without changing the list.
   */
  override update(): void {
    this.updatePlayerList();
    this.updateNpcList();
  }

  get #city(): any {
    return SceneManager.in.city;
  }

  updatePlayerList(): void {
    const city = this.#city;
    if (this.tabBar.selectedIndex !== PLAYERS || !city) return;
    if (isA(city, 'TroubledBattleGroundCity') && !this.#isRefreshing) {
      this.#isRefreshing = true;
      this.addCycle(REFRESH_INTERVAL, this.#requestRanking);
      // Requests the ranking at once, so that the list needn't wait for the first interval to end.
      this.#requestRanking();
    }
    // The rows are in the city's order until the next `battlePointsRanked` event sorts them.
    this.#rows.replaceAll(others(city.agentList));
  }

  #requestRanking(): void {
    use('TroBattleCon')?.reqTroubledBattleGroundRank(BY_POINTS);
  }

  /**
   * Resetting the flag lets `updatePlayerList` start the cycle again when the player returns to
   * the first tab.
   */
  #stopRefreshing(): void {
    this.removeTask(this.hashCode);
    this.#isRefreshing = false;
  }

  /** Sorts the players by their rank in the troubled battleground. Players without a rank come last. */
  sortPlayerList(): void {
    if (this.tabBar.selectedIndex !== PLAYERS) return;
    const isRanked = isA(this.#city, 'TroubledBattleGroundCity');
    const scores = isRanked ? use('TroBattleCon')?.viewGetAllScoreRankList() : undefined;
    const ranks = new Map((scores ?? []).map(({ rid, rank }) => [rid, rank] as const));
    // The largest safe integer puts players without a rank behind all others and keeps the
    // subtraction below exact.
    const rankOf = ({ rid }: Agent) => ranks.get(rid) ?? Number.MAX_SAFE_INTEGER;
    // `others` returns a new array, so sorting doesn't touch the collection while it is read.
    // Equal ranks are ordered by `rid`: with rank 2 for player 7, rank 1 for player 9 and none for
    // 5 and 3, the order is 9, 7, 3, 5.
    this.#rows.replaceAll(others(this.#rows).sort((a, b) => rankOf(a) - rankOf(b) || a.rid - b.rid));
  }

  updateNpcList(): void {
    if (this.tabBar.selectedIndex !== NPCS) return;
    // The ranking isn't needed for NPCs, so the requests stop here. The check above must come
    // first, or an added NPC would stop them on the player tab.
    this.#stopRefreshing();
    const city = this.#city;
    if (city) this.#rows.replaceAll(city.npcList);
  }

  #goTo({ item, renderer }: ItemTap): void {
    const agent = this.#city?.getAgentByRid(ownRid());
    if (!item || !agent) return;
    agent.moveToTarget(item);
    // Goes through the rows that are currently rendered and leaves the highlight only on the
    // tapped one.
    for (const [, row] of this.hurtRankList.shownRenderers) {
      (row as BattlePlayerListItemView).setMark(row === renderer);
    }
  }

  /**
   * A selected button means that the list is folded, so the group's visibility is the opposite of
   * `selected`.
   */
  #fold(): void {
    this.foldBtn.selected = !this.foldBtn.selected;
    this.hurtRankGroup.visible = !this.foldBtn.selected;
  }

  protected override removeUI(): void {
    // Ends the requests when the view is removed.
    this.#stopRefreshing();
  }
}

/**
 * Returns a new array without the player's own agent. If there is no `Player` yet, `own` is
 * undefined and no agent with a `rid` is left out.
 */
function others(agents: Iterable<Agent>): Agent[] {
  const own = Player.in?.rid;
  return [...agents].filter(({ rid }) => rid !== own);
}

classes.register('BattlePlayerListView', BattlePlayerListView);
