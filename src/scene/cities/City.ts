/*
 * Holds the state of a walkable scene: its configuration row, its NPCs, the player's own agent and
 * the limits of the camera. `onCreate` loads the row first, because the map ID comes from it, and
 * then enters the map. Afterwards, agents and NPCs report their arrival and departure through the
 * `onAdd` and `onRemove` methods, which update the lists and then dispatch an event. The camera
 * follows the scene's master once the scene is open. The two visibility flags remember whether
 * other players and battle NPCs are hidden, so that a repeated call changes nothing.
 */
import { Data } from '#data/Data';
import type { CitySceneData } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, type Of } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Agent } from '../agents/Agent';
import { LandScene } from '../LandScene';
import { CityMapView } from '../map/CityMapView';
import { ownRid } from '../ownRid';
import { delist, enlist, type Master } from '../Scene';

type Npc = Of<'Npc'>;

/** Minimum distance between a player and the ends of the map, in pixels. */
const MARGIN = 100;

/**
 * Scene in which players walk around between fights. The player enters a city as soon as the server has
 * created it.
 */
export interface City extends Props<'City'> {}
export class City extends LandScene {
  cityCfg: CitySceneData | undefined;
  isShowOther = true;
  isShowBattleNpc = true;
  /**
   * Holds the same NPCs as `npcList`, but keyed by entity ID. Change both together through
   * `enlist` and `delist`, or lookups and loops will disagree.
   */
  readonly npcs = new Map<number, Npc>();
  readonly npcList: Npc[] = [];
  playerSelf: Agent | undefined;

  override get mapClass(): new (
    scene: any,
  ) => CityMapView {
    return CityMapView;
  }

  get canMove(): boolean {
    return true;
  }

  get canAttackOther(): boolean {
    return !!this.cityCfg?.battleType?.includes(2);
  }

  get canAttackParty(): boolean {
    // Works the opposite way to `canAttackOther`: a 3 in `battleType` forbids the attack. Without
    // a configuration or a list, the result is true here, but false there.
    return !this.cityCfg?.battleType?.includes(3);
  }

  get keepHp(): boolean {
    return !!this.cityCfg?.keepHp;
  }

  /** Time at which the city's activity has started, in seconds. 0 if there is no activity. */
  getStartTime(): number {
    return 0;
  }

  /** Duration of the city's activity in seconds. 0 if there is no activity. */
  getTimeout(): number {
    return 0;
  }

  override onCreate(): void {
    this.on_cityId();
    this.sceneId = this.cityCfg?.mapId ?? 0;
    super.onCreate();
    this.enterMap();
  }

  on_cityId(): void {
    this.cityCfg = Data.getItem('CitySceneData', this.cityId);
  }

  override onDestroy(): void {
    // The base class cleans up first, while the lists and the configuration are still filled.
    super.onDestroy();
    this.npcs.clear();
    this.npcList.length = 0;
    this.isShowOther = this.isShowBattleNpc = true;
    this.playerSelf = this.cityCfg = undefined;
  }

  // Camera

  override initSceneLock(): void {
    this.lockLeft = MARGIN;
    this.lockRight = this.mapWidth - MARGIN;
  }

  override initCameraPosition(): void {
    const { camera, master, mapWidth } = this;
    if (!camera) return;
    const x = master ? master.x - App.desginWidth / 2 : 0;
    // Centres the master, but keeps the view on the map. With x = 1500, a design width of 1200, a
    // camera width of 1200 and a map width of 2000, 900 is reduced to 800. If the map is narrower
    // than the camera, the outer `Math.max` gives 0.
    this.setCamera(Math.max(0, Math.min(x, mapWidth - camera.width)));
  }

  override onCameraRender(): void {
    const { master } = this;
    if (!this.isSceneOpen || !master) return;
    const { x, y, runSpeedx, runSpeedy, right } = master;
    const datum = Data.getHeroMoveDatumLine();
    this.updateCameraPosition(datum, x, y, runSpeedx, runSpeedy, right, 0, this.mapWidth, this.lockScreen);
  }

  // Agents and NPCs

  override getSceneMaster(): Master | undefined {
    return (this.getAgentByRid(ownRid()) as Master | undefined) ?? this.master;
  }

  override onAddAgent(agent: Agent | undefined): void {
    super.onAddAgent(agent);
    if (!agent) return;
    if (agent.hold) this.playerSelf = agent;
    this.setSceneMaster(true);
    App.dispatch(Events.cityAgentAdded);
  }

  override onRemoveAgent(agent: Agent | undefined): void {
    super.onRemoveAgent(agent);
    if (!agent) return;
    if ((agent as object) === this.master) this.clearSceneMaster();
    App.dispatch(Events.cityAgentRemoved);
  }

  onAddNpc(npc: Npc | undefined): void {
    if (!npc) return;
    enlist(npc, this.npcs, this.npcList);
    App.dispatch(Events.npcAdded);
  }

  onRemoveNpc(npc: Npc | undefined): void {
    // The event is only sent if `delist` reports a removal, so an NPC that isn't listed causes
    // none.
    if (npc && delist(npc, this.npcs, this.npcList)) App.dispatch(Events.npcRemoved);
  }

  getNpcByEid(eid: number): Npc | undefined {
    return this.npcs.get(eid);
  }

  getNpcsByNpcId(ids: readonly number[] | undefined): Npc[] | undefined {
    // Without `ids` the result is undefined, whereas an empty array gives an empty list.
    return ids && this.npcList.filter(({ npcId }) => ids.includes(npcId));
  }

  hideOtherPlayer(): void {
    if (!this.isShowOther) return;
    this.isShowOther = false;
    // Agents with `hold` are skipped, so the player's own figure stays visible.
    for (const agent of this.agentList) if (!agent.hold) agent.hide();
  }

  showOtherPlayer(): void {
    if (this.isShowOther) return;
    this.isShowOther = true;
    for (const agent of this.agentList) if (!agent.hold) agent.show();
  }

  hideBattleNpc(): void {
    if (!this.isShowBattleNpc) return;
    this.isShowBattleNpc = false;
    for (const npc of this.npcList) if (npc.isBattleNpc) npc.hide();
  }

  showBattleNpc(): void {
    if (this.isShowBattleNpc) return;
    this.isShowBattleNpc = true;
    for (const npc of this.npcList) if (npc.isBattleNpc) npc.show();
  }
}

classes.register('City', City);
