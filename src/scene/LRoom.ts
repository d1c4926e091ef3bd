import { ConstD } from '#data/ConstD';
import { getMonsterExtraData, type MonsterExtra } from '#data/creationRecords';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer } from '#platform/views/LayerManager';
import { RenderUtils } from '#platform/views/RenderUtils';
import { topInset } from '#ui/insets';
import { BOSS_SERIES, Leave, MonsterType } from './constants';
import { ownRid } from './ownRid';
import type { PlayerRes } from './PreloadUtils';
import { Room } from './Room';
import { SceneManager } from './SceneManager';

export type MonsterSpawn = Struct<'MonsterSpawn'>;

interface DropPlace {
  rid: number;
  eid: number;
  posx: number;
  posy: number;
}

/** Distance between the top of the screen and the warning about a boss, in pixels. */
const TITLE_TOP = 465;
/** Maximum seconds to wait for the pictures of the next round after a battle. */
const NEXT_ROUND_PATIENCE = 5;

/** Returns whether one of the monsters is a boss or a strong monster. */
export const hasBoss = (monsters: readonly MonsterSpawn[]): boolean =>
  monsters.some(({ monsterType }) => monsterType === MonsterType.BOSS || monsterType === MonsterType.STRONG);

/**
 * Room whose fight the client calculates. The client creates the monsters from the server's list, and reports
 * when they die.
 */
export class LRoom extends Room {
  /** IDs of the heroes whose pictures are loaded for the next round. */
  nextHeroIds: readonly number[] = [];
  /** Whether the player can enter the next round. The result window then shows a button for it. */
  canEnterNext = false;
  /** Entity ID of the boss that died last. */
  deadBosseid = 0;
  #firstMonsters: readonly MonsterSpawn[] = [];
  readonly #dropPlaces = new Map<number, DropPlace>();
  #nextRoundId = 0;

  onEnterMap(
    monsters: readonly MonsterSpawn[],
    heroIds: readonly number[],
    playerResInfo: readonly PlayerRes[],
    nextHeroIds: readonly number[],
  ): void {
    this.#firstMonsters = monsters;
    this.preloadHeroIds = heroIds;
    this.preloadPlayers = playerResInfo;
    this.nextHeroIds = nextHeroIds;
    this.enterMap();
  }

  protected override createClientSprite(): void {
    const monsters = this.#firstMonsters;
    this.#firstMonsters = [];
    this.refreshMonster(monsters);
  }

  /**
   * Adds monsters to the queue, and ends the pause of the battle. One monster of the queue is created in each
   * step. Shows a warning if one of the new monsters is a boss or a strong monster.
   */
  refreshMonster(monsters: readonly MonsterSpawn[]): void {
    if (hasBoss(monsters)) {
      const url = ConstD.getUIEffect('round/qiangdilaixi/');
      RenderUtils.playSceneEffect(url, 'qiangdilaixi', Layer.MAP_EFFECT, 'MT', 0, TITLE_TOP + topInset());
    }
    this.waiting = false;
    SceneManager.in.stopBattleWait();
    for (const monster of monsters) this.addWaitMonster(this.#recordOf(monster));
  }

  #recordOf(monster: MonsterSpawn): MonsterExtra {
    return getMonsterExtraData(
      monster.monsterEid,
      this.$eid,
      this.battleId,
      monster.id,
      monster.monsterId,
      monster.monsterType ?? 0,
      monster.levelId ?? 0,
      monster.pos ?? '',
      monster.isRelative ?? false,
      monster.lv ?? 0,
      monster.rageCd ?? 0,
      monster.color ?? 0,
      monster.props ?? [],
      true,
    );
  }

  protected override onMonsterDead(monster: Of<'Monster'>): void {
    if (monster.isBoss) this.deadBosseid = monster.$eid;
    this.getAgentByRid(ownRid())?.killMonster(monster);
  }

  /**
   * Called when the server has sent the items that a monster drops. In a series of bosses, shows the items
   * immediately. In other rooms, stores where the last boss has died, because the items are shown at the end of the
   * battle.
   */
  onKillMonster(
    rid: number,
    monsterEid: number,
    posx: number,
    posy: number,
    itemList: readonly Struct<'ItemInfo'>[],
  ): void {
    const place = { rid, eid: monsterEid, posx, posy };
    if (!BOSS_SERIES.includes(this.sceneType)) {
      if (monsterEid === this.deadBosseid) this.#dropPlaces.set(monsterEid, place);
      return;
    }
    const items = ItemUtils.decodeDropItems(itemList);
    if (!items.length) return;
    this.#dropPlaces.set(monsterEid, place);
    this.showDropItems(items, false);
  }

  /**
   * Shows how items jump out of the boss that died last. Returns false if the position of the boss is
   * unknown. If `advancesQueue` is set, the queue `battleWait` continues when the last item has reached the
   * player.
   */
  showDropItems(items: readonly ItemLike[], advancesQueue: boolean): boolean {
    const place = this.#dropPlaces.get(this.deadBosseid);
    if (!this.mapView || !place) return false;
    this.#dropPlaces.delete(this.deadBosseid);
    this.mapView.showDropItems(place.rid, place.posx, place.posy, items, advancesQueue);
    return true;
  }

  onClearMonster(): void {
    this.clearWaitMonster();
    for (const unit of this.objList) {
      if (isA(unit, 'BattleRole') || isA(unit, 'Spirit')) unit.ai?.clearNextSkillInfo();
    }
    for (const monster of [...this.monsterList]) {
      this.deadMonsters.add(monster.$eid);
      monster.clientLeaveScene(Leave.NOW);
    }
  }

  override onBattleOver(): void {
    this.delTimer(this.#nextRoundId);
    this.#nextRoundId = this.addOnceTimer(NEXT_ROUND_PATIENCE, this.onNextLoadComplete);
    this.preloadNextRoundResource(() => this.onNextLoadComplete());
  }

  override preloadNextRoundResource(completion?: () => void, view?: LoadingView): void {
    this.preloadUtils?.preloadSceneResource(this, this.nextHeroIds, this.preloadPlayers, completion, view);
  }

  override onNextLoadComplete(): void {
    this.canEnterNext = true;
    this.delTimer(this.#nextRoundId);
    this.#nextRoundId = 0;
    this.preloadUtils?.clear();
    App.dispatch(Events.nextStageLoaded);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.#dropPlaces.clear();
    this.#firstMonsters = this.nextHeroIds = [];
    this.canEnterNext = false;
    this.#nextRoundId = 0;
  }
}

classes.register('LRoom', LRoom);
