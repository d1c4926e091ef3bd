import type { NodeExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import { classes, type Of } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';
import type { BaseGuise } from '../BaseGuise';
import { Sprite } from '../Sprite';
import type { ThreeCity } from './ThreeCity';
import type { AreaBattleData, AreaNode } from './tables';

/** `attackType` of nodes that all players can enter if they defeat the team that guards the node. */
const CONTESTED = 2;

/**
 * Place on the map for which the teams of the three camps fight. The client creates the nodes from the table
 * AreaBattleData. The city stores which teams are at a node.
 */
export class CNode extends Sprite {
  declare scene: ThreeCity | undefined;
  declare guise: Of<'GNode'> | undefined;

  nodeId = 0;
  threeId = 0;
  /** Unused in this project, but kept for extensions. */
  cityId = 0;
  threeCfg: AreaBattleData | undefined;
  nodeCfg: AreaNode | undefined;

  override get guiseClass(): new () => BaseGuise {
    return classes.find('GNode') ?? super.guiseClass;
  }
  override get hasGuise(): boolean {
    return !!this.nodeCfg?.guise && !!classes.find('GNode');
  }

  // Configuration

  get isBornNode(): boolean {
    const { camp1, camp2, camp3 } = this.threeCfg ?? {};
    return [camp1, camp2, camp3].includes(this.nodeId);
  }
  get isNeedAttack(): boolean {
    return this.attackType === CONTESTED;
  }
  get attackType(): number {
    return this.nodeCfg?.attackType ?? 0;
  }
  get maxNum(): number {
    return this.nodeCfg?.maxNum ?? 0;
  }
  get camp(): number {
    return this.nodeCfg?.camp ?? 0;
  }
  get time(): number {
    return this.nodeCfg?.time ?? 1;
  }
  get attactList(): readonly number[] {
    return this.nodeCfg?.attackList ?? [];
  }
  canAttactNode(nodeId: number): boolean {
    return this.attactList.includes(nodeId);
  }

  /** Number of teams that are at the node. */
  get teamNum(): number {
    return this.scene?.getTeamNumByNode(this.nodeId) ?? 0;
  }

  // Life cycle

  override setParams(extra: NodeExtra): void {
    super.setParams(extra);
    this.nodeId = extra.nodeId;
    this.threeId = extra.threeId;
    this.cityId = extra.cityId;
    this.isClient = true;
  }

  override onCreate(): void {
    this.needReadyShow = false;
    this.threeCfg = Data.getItem('AreaBattleData', this.threeId);
    this.nodeCfg = this.threeCfg?.data[this.nodeId - 1];
    this.side = this.camp;
    super.onCreate();
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.addNode(this);
  }

  protected override onLeftScene(): void {
    this.scene?.removeNode(this);
    super.onLeftScene();
    GameService.removeEntity(this.$eid);
  }

  protected override setInitialPos(isFirst: boolean): void {
    super.setInitialPos(isFirst);
    const { scene } = this;
    const [x, y, right] = this.nodeCfg?.position ?? [];
    if (right !== undefined) this.onClientLocation(x, y, 0, !!right);
    else if (scene) {
      const { seedr, mapWidth, roadTop, roadFloor } = scene;
      const along = Math.floor(seedr.random() * mapWidth);
      const down = roadTop + Math.floor(seedr.random() * (roadFloor - roadTop));
      this.onClientLocation(along, down, 0, seedr.random() >= 0.5);
    }
  }

  /**
   * Called when the node's pictures have loaded. Moves the players at the node to the point that the pictures
   * define.
   */
  protected override start(): void {
    super.start();
    if (this.isBornNode) this.scene?.updateNodePelativePos(this.nodeId);
    else this.scene?.updateNodeGuardPelativePos(this.nodeId);
  }
}

classes.register('CNode', CNode);
