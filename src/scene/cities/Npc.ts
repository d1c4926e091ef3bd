/*
 * Connects an NPC's synchronised properties with its table rows, its figure and the city's list of
 * NPCs. `onCreate` loads the rows before the base class continues, since the type, the figure and
 * the battle data are read from them. The `on_` methods apply a property's value to the figure or
 * pass it on as an event. On entering or leaving a city, the NPC adds itself to that city's list
 * or removes itself.
 */
import { Data } from '#data/Data';
import type { HeroResData, NpcData } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA, type Of } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '../BaseGuise';
import { Sprite } from '../Sprite';
import { walkSpeeds } from './walkSpeeds';

// Values of `type`
const LOCAL_BATTLE = 0;
const REMOTE_BATTLE = 1;
const COLLECTION = 2;

/** NPC in a city. Players can fight it or collect something from it, depending on its type. */
export interface Npc extends Props<'Npc'> {}
export class Npc extends Sprite {
  declare guise: Of<'GNpc'> | undefined;
  npcCfg: NpcData | undefined;
  npcResCfg: HeroResData | undefined;
  /** Unused in this project, but kept for extensions. */
  runSpeedx = 1;
  /** Unused in this project, but kept for extensions. */
  runSpeedy = 1;

  override get guiseClass(): new () => BaseGuise {
    return classes.find('GNpc') ?? super.guiseClass;
  }
  override get hasGuise(): boolean {
    return !!this.npcCfg?.guiseId && !!classes.find('GNpc');
  }

  // Configuration

  get type(): number {
    // Without a row the type is 0, which equals `LOCAL_BATTLE`. After `onDestroy`, even a
    // collection NPC therefore counts as a battle NPC, so store the kind beforehand if it is
    // needed later.
    return this.npcCfg?.type ?? 0;
  }
  get isLocalBattle(): boolean {
    return this.type === LOCAL_BATTLE;
  }
  get isRemoteBattle(): boolean {
    return this.type === REMOTE_BATTLE;
  }
  get isBattleNpc(): boolean {
    return this.isLocalBattle || this.isRemoteBattle;
  }
  get isCollectionNpc(): boolean {
    return this.type === COLLECTION;
  }
  /** Duration of collecting in milliseconds. */
  get mineTime(): number {
    // The table contains seconds: 3 becomes 3000.
    return (this.npcCfg?.mineTime ?? 0) * 1000;
  }
  get battleId(): number {
    return this.npcCfg?.battleId ?? 0;
  }
  get canBeAttack(): boolean {
    return !!this.npcCfg?.canBeAttack;
  }

  // Life cycle

  override onCreate(): void {
    this.needReadyShow = false;
    this.on_npcId();
    this.on_hpRate();
    super.onCreate();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.npcCfg = this.npcResCfg = undefined;
  }

  on_npcId(): void {
    this.npcCfg = Data.getItem('NpcData', this.npcId);
    this.npcResCfg = Data.getItem('HeroResData', this.npcCfg?.guiseId ?? 0);
    Object.assign(this, walkSpeeds(this.npcResCfg));
    if (this.inScene) this.onJoinScene(this.sceneEid, false);
  }

  on_occupyRid(): void {
    // The event carries the table ID and not the entity ID, so listeners can't tell apart two NPCs
    // with the same row.
    App.dispatch(Events.npcHolderChanged, { npcId: this.npcId, value: this.occupyRid });
  }

  on_hpRate(): void {
    this.guise?.updateHp();
    App.dispatch(Events.npcHealthChanged, { npcId: this.npcId, value: this.hpRate });
  }

  on_isDead(): void {
    // A dead NPC is only hidden here and stays in the city's list. Searches for a target must
    // check `isDead` themselves.
    if (this.isDead) this.hide();
    else this.show();
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    if (isA(this.scene, 'City')) this.scene.onAddNpc(this);
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    // `scene` is read after the base method, so it must still refer to the scene that was left.
    if (isA(this.scene, 'City')) this.scene.onRemoveNpc(this);
  }

  protected override onSelectedChange(): void {
    this.guise?.onSelectedChange();
  }
}

classes.register('Npc', Npc);
