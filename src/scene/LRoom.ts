import { ConstD } from '#data/ConstD';
import { getMonsterExtraData, type MonsterExtra } from '#data/creationRecords';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import type { LoadingView } from '#platform/resources/Loader';
import { Layer } from '#platform/views/LayerManager';
import { RenderUtils } from '#platform/views/RenderUtils';
import { topInset } from '#ui/insets';
import { ownRid } from './ownRid';
import type { PlayerRes } from './PreloadUtils';
import { Room } from './Room';

/** A monster as the server lists it. */
export interface MonsterSpawn {
  monsterEid: number;
  id: number;
  monsterId: number;
  /** 3 a boss, 4 a strong one. */
  monsterType?: number;
  levelId?: number;
  lv?: number;
  /** "x,y"; without it the monster comes from beyond the view. */
  pos?: string;
  /** Its x counts from the middle of the view. */
  isRelative?: boolean;
  /** Seconds until it rages. */
  rageCd?: number;
  color?: number;
  props?: readonly { name: string; value: number }[];
}

interface DropPlace {
  rid: number;
  eid: number;
  posx: number;
  posy: number;
}

const BOSS = 3;
const STRONG = 4;
/** In these rooms every boss drops something as it falls. */
const TOWERS = [27, 28, 29];
/** Below the time that is left, and the life bars of all who fight for him. */
const TITLE_TOP = 465;
/** Seconds after which the next round is open, whatever is still loading. */
const NEXT_ROUND_PATIENCE = 5;

/** A room whose fight this client runs: it makes the monsters that the server lists, and reports their deaths. */
export class LRoom extends Room {
  /** What the next round needs. */
  nextHeroIds: readonly number[] = [];
  /** The next round is loaded: the victory shows its button. */
  canEnterNext = false;
  /** The boss that fell last. */
  deadBosseid = 0;
  private firstMonsters: readonly MonsterSpawn[] = [];
  private readonly dropPlaces = new Map<number, DropPlace>();
  private nextRoundId = 0;

  onEnterMap(
    monsters: readonly MonsterSpawn[],
    heroIds: readonly number[],
    playerResInfo: readonly PlayerRes[],
    nextHeroIds: readonly number[],
  ): void {
    this.firstMonsters = monsters;
    this.preloadHeroIds = heroIds;
    this.preloadPlayers = playerResInfo;
    this.nextHeroIds = nextHeroIds;
    this.enterMap();
  }

  protected override createClientSprite(): void {
    const monsters = this.firstMonsters;
    this.firstMonsters = [];
    this.refreshMonster(monsters);
  }

  /** They come one a step. */
  refreshMonster(monsters: readonly MonsterSpawn[]): void {
    if (monsters.some(({ monsterType }) => monsterType === BOSS || monsterType === STRONG)) {
      const url = ConstD.getUIEffect('round/qiangdilaixi/');
      RenderUtils.playSceneEffect(url, 'qiangdilaixi', Layer.MAP_EFFECT, 'MT', 0, TITLE_TOP + topInset());
    }
    this.waiting = false;
    use('SceneManager')?.stopBattleWait();
    for (const monster of monsters) this.addWaitMonster(this.recordOf(monster));
  }

  private recordOf(monster: MonsterSpawn): MonsterExtra {
    const {
      monsterEid,
      id,
      monsterId,
      monsterType = 0,
      levelId = 0,
      lv = 0,
      rageCd = 0,
      color = 0,
    } = monster;
    const { pos = '', isRelative = false, props = [] } = monster;
    return getMonsterExtraData(
      monsterEid,
      this.$eid,
      this.battleId,
      id,
      monsterId,
      monsterType,
      levelId,
      pos,
      isRelative,
      lv,
      rageCd,
      color,
      props,
      true,
    );
  }

  protected override onMonsterDead(monster: Of<'Monster'>): void {
    if (monster.isBoss) this.deadBosseid = monster.$eid;
    this.getAgentByRid(ownRid())?.killMonster(monster);
  }

  /** What the dead monster leaves. Bosses' drops fly when the battle is over, in towers at once. */
  onKillMonster(
    rid: number,
    monsterEid: number,
    posx: number,
    posy: number,
    itemList: readonly Struct<'ItemInfo'>[],
  ): void {
    const place = { rid, eid: monsterEid, posx, posy };
    if (!TOWERS.includes(this.sceneType)) {
      if (monsterEid === this.deadBosseid) this.dropPlaces.set(monsterEid, place);
      return;
    }
    const items = ItemUtils.decodeDropItems(itemList);
    if (!items.length) return;
    this.dropPlaces.set(monsterEid, place);
    this.showDropItems(items, false);
  }

  /** Throws the items from where the last boss fell. Tells whether there is such a place. */
  showDropItems(items: readonly ItemLike[], advancesQueue: boolean): boolean {
    const place = this.dropPlaces.get(this.deadBosseid);
    if (!this.mapView || !place) return false;
    this.dropPlaces.delete(this.deadBosseid);
    this.mapView.showDropItems(place.rid, place.posx, place.posy, items, advancesQueue);
    return true;
  }

  onClearMonster(): void {
    this.clearWaitMonster();
    for (const unit of this.objList) {
      if (isA(unit, 'BattleRole') || isA(unit, 'Spirit')) {
        (unit as Of<'BattleRole'>).ai?.clearNextSkillInfo();
      }
    }
    for (const monster of [...this.monsterList]) {
      this.deadMonsters.add(monster.$eid);
      monster.clientLeaveScene(1);
    }
  }

  // The next round

  override onBattleOver(): void {
    this.delTimer(this.nextRoundId);
    this.nextRoundId = this.addOnceTimer(NEXT_ROUND_PATIENCE, this.onNextLoadComplete);
    this.preloadNextRoundResource(() => this.onNextLoadComplete());
  }

  override preloadNextRoundResource(completion?: () => void, view?: LoadingView): void {
    this.preloadUtils?.preloadSceneResource(this, this.nextHeroIds, this.preloadPlayers, completion, view);
  }

  override onNextLoadComplete(): void {
    this.canEnterNext = true;
    this.delTimer(this.nextRoundId);
    this.nextRoundId = 0;
    this.preloadUtils?.clear();
    App.dispatch(Events.nextStageLoaded);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.dropPlaces.clear();
    this.firstMonsters = this.nextHeroIds = [];
    this.canEnterNext = false;
    this.nextRoundId = 0;
  }
}

classes.register('LRoom', LRoom);
