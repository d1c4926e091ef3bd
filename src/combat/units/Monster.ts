import type { MonsterExtra } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import type { PointLike } from '#platform/core/Random';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { BOSS_SERIES, MonsterType, PlotEvent } from '#scene/constants';
import { GameStatic } from '#ui/GameStatic';
import type { BuffInfo } from '../BuffInfo';
import { guiseOf } from '../common';
import { BattleRole } from './BattleRole';

/** ID of the buff in BuffDataNew that a raging boss has. */
const RAGE_BUFF = 19;
/** Seconds after which a dead boss disappears. */
const CORPSE_TIME = 2;

/**
 * Monster. In shared rooms, the server creates it. In all other rooms, the client creates it from a list that
 * the server has sent.
 */
export interface Monster extends Props<'Monster'> {}
export class Monster extends BattleRole {
  // `battleId`, `spawnId` and `levelId` are unused in this project, but kept for extensions.
  battleId = 0;
  spawnId = 0;
  /** Unused in this project, but kept for extensions. */
  isHurtImmune = false;
  monsterId = 0;
  levelId = 0;
  lv = 0;
  /** Position as "x,y". If empty, the monster appears at a random place outside the view. */
  pos = '';
  /** Whether the x of `pos` is relative to the centre of the view. */
  isRelative = false;
  /** Seconds until the monster becomes enraged. 0 means never. */
  rageCd = 0;
  color = 0;

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GMonster');
  }

  get isBoss(): boolean {
    return this.monsterType === MonsterType.BOSS;
  }

  override get canMove(): boolean {
    return !!this.special?.canMove;
  }

  override setParams(record: MonsterExtra): void {
    super.setParams(record);
    this.heroId = this.monsterId = record.monsterId || 0;
    if (!Data.getItem('HeroData', this.monsterId)) {
      GameLog.warning(`HeroData has no row for the monster ${this.monsterId}`);
    }
    this.battleId = record.battleId || 0;
    this.spawnId = record.spawnId || 0;
    this.monsterType = record.monsterType || 0;
    this.levelId = record.levelId || 0;
    this.lv = record.lv || 0;
    this.pos = String(record.pos ?? '');
    this.isRelative = !!record.isRelative;
    this.rageCd = record.rageCd || 0;
    this.color = record.color || 0;
    this.isClient = !!record.isClient;
  }

  // Attributes

  override updateLevel(): void {
    if (!this.useSvrProps) this.level = this.lv || 1;
  }

  override initSvrProps(reset: boolean): void {
    super.initSvrProps(reset);
    if (!this.isClient) this.props.setPropValue('hp', this.hp);
  }

  override initClientProps(): void {
    super.initClientProps();
    this.applyLevelProps();
    this.props.setPropValue('hp', this.props.gv('maxHp'));
  }

  /** Adds the attributes that the server sends for the monster's level. */
  applyLevelProps(): void {
    const list: readonly Partial<Prop>[] | undefined = this.params?.props;
    for (const { name, value } of list ?? []) {
      if (name && value) this.props.setPropSlot(name, 'Hero_lv_up', value);
    }
  }

  protected override get hasHealthPanel(): boolean {
    return this.isBoss;
  }

  // Scene

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.onAddMonster(this);
    if (this.isBoss) {
      const { isShow, target } = GameStatic.bossInfo ?? {};
      // `target` can be a boss in the previous room.
      const isElsewhere = !!target?.scene && target.scene !== this.scene;
      if (!isShow || !target || target.isDead || isElsewhere) GameStatic.setBossInfo(true, this);
    }
    if (this.isClient && this.rageCd > 0) this.rageTime = 1000 * this.rageCd;
  }

  protected override onLeftScene(): void {
    const { scene } = this;
    super.onLeftScene();
    this.rageTime = 0;
    this.isRageing = false;
    // Called last, because `onRemoveMonster` can remove this entity.
    scene?.onRemoveMonster(this);
  }

  protected override setInitialPos(isFirst: boolean): void {
    super.setInitialPos(isFirst);
    const { scene } = this;
    if (!scene) return;
    const { camera, seedr } = scene;
    const centre = camera.x + camera.width / 2;
    let { x, y } = this;
    if (isFirst) {
      const [left, top] = this.pos.split(',').map(part => Number.parseInt(part, 10));
      if (Number.isFinite(left) && Number.isFinite(top)) {
        x = this.isRelative ? centre + left : left;
        y = top;
      } else {
        x = 600 * Functor.random(seedr) + 500 + camera.x + camera.width;
        y = this.isBoss ? 650 : 300 * Functor.random(seedr) + 500;
      }
    }
    this.onClientLocation(x, y, isFirst ? 0 : this.z, x <= centre);
  }

  /** Monsters that can't move also stay in place when they are hit. */
  override onAdjustPos(x: number, y: number): PointLike {
    if (this.canMove || this.isRelative) return super.onAdjustPos(x, y);
    this.tempPoint.set(this.x, this.y);
    return this.tempPoint;
  }

  override onEnterEnd(): void {
    super.onEnterEnd();
    if (this.isRageing) this.onRageChange();
    if (this.isBoss && isA(this.scene, 'PlotRoom'))
      App.dispatch(Events.plotEventRaised, { event: PlotEvent.BOSS_ENTERED });
  }

  // Rage

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    if (!this.isClient || this.rageTime <= 0 || !this.scene || this.scene.isPause) return;
    this.rageTime = Math.max(0, this.rageTime - dt);
    if (this.rageTime) return;
    this.isRageing = true;
    this.onRageChange();
  }

  on_rageTime(): void {
    App.dispatch(Events.bossRageChanged);
  }

  on_isRageing(): void {
    this.onRageChange();
  }

  onRageChange(): void {
    if (this.isRageing) this.addOwnBuff(RAGE_BUFF);
    App.dispatch(Events.bossRageChanged);
  }

  // Death

  override healthLeft(): number {
    return this.isClient ? this.props.gv('hp') : this.hp;
  }

  override afterBuffEffect(info: BuffInfo, flags: number, delta: number, sourceEid: number): void {
    super.afterBuffEffect(info, flags, delta, sourceEid);
    const { scene } = this;
    if (!this.isDead || !scene?.monsterDead(this)) return;
    // In a series of bosses, the effect would be played too often.
    if (this.isBoss && !BOSS_SERIES.includes(scene.sceneType)) this.guise?.playSlowEffect();
  }

  override onDead(): void {
    super.onDead();
    if (this.isBoss && isA(this.scene, 'CutSoulRoom')) this.scene.updateBossInfo();
  }

  /**
   * Lets a monster die immediately if it has no health from the beginning. Otherwise, its wave would never
   * end, because a dead monster can't be killed.
   */
  override start(): void {
    super.start();
    if (!this.isDead || !this.isClient || !this.scene?.monsterDead(this)) return;
    this.dead();
  }

  override onDeadEnd(): void {
    if (this.isBoss) this.addOnceTimer(CORPSE_TIME, this.leaveScene);
    else this.leaveScene();
  }
}

classes.register('com.Monster', Monster);
