import { type BuffExtra, type BulletExtra, getBuffExtraData } from '#data/creationRecords';
import { Data } from '#data/Data';
import type { Loaded } from '#data/rows';
import type { BulletDataNew, BulletStage, EffectResData } from '#data/tables';
import { classes, isA } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { PointLike } from '#platform/core/Random';
import { Point } from '#platform/engine/geometry';
import { Player } from '#player/Player';
import { Mover, WavePlaces } from '#scene/constants';
import { PerformanceLevel, performanceLevel } from '#scene/performance';
import type { Room } from '#scene/Room';
import { SceneManager } from '#scene/SceneManager';
import { Sprite } from '#scene/Sprite';
import { stopBattleSounds } from './common';
import { BareBullet } from './guises/BareBullet';
import type { BulletGuise } from './guises/BulletGuise';
import { launchBullet, mayLaunch } from './launch';
import { MoveInfo } from './MoveInfo';
import { type Masked, maskedRow, plain } from './masked';
import type { Role } from './units/Role';

/** Classes of companions. Their bullets can leave the movement range. */
const COMPANIONS = ['Pet', 'Peri', 'Stoic'];

/**
 * Object that hits units. All hits of skills and buffs are made by bullets. The animation of a bullet moves
 * the bullet, triggers its hits and ends it.
 */
export class Bullet extends Sprite {
  declare scene: Room | undefined;
  declare guise: BulletGuise | undefined;

  castereid = 0;
  bid = 0;
  skillId = 0;
  isSpecial = false;
  extraData!: BulletExtra;
  bulletCfg: Loaded<'BulletDataNew'> | undefined;
  effectResCfg: EffectResData | undefined;
  /** Unit that the bullet follows. The bullet disappears if this unit leaves the scene. */
  dependTarget: Role | undefined;
  /** Index of the bullet's next hit in the column `bullets` of BulletDataNew. */
  hitIndex = 0;
  hitNum = 0;
  /** Number of times that the bullet has hit each unit, by the unit's entity ID. */
  hitEids = new Map<number, number>();
  #special: Masked<BulletDataNew> | undefined;

  override setParams(extra: BulletExtra): void {
    super.setParams(extra);
    this.extraData = extra;
    this.castereid = extra.castereid;
    this.bid = extra.bid;
    this.skillId = extra.skillId;
    this.prid = extra.casterrid;
    this.side = extra.side;
    this.isSpecial = extra.isSpecial;
    this.isClient = true;
    this.changeDependTarget(extra.dependTarget as Role | undefined);
  }

  override onCreate(): void {
    super.onCreate();
    this.needReadyShow = false;
    this.bulletCfg = Data.getItem('BulletDataNew', this.bid);
    this.#special = maskedRow('BulletDataNew', this.bid);
    this.effectResCfg = Data.getItem('EffectResData', plain(this.#special?.artNumber));
  }

  override get hasGuise(): boolean {
    return !!this.bulletCfg && !!this.effectResCfg;
  }

  override get guiseClass(): new () => BulletGuise {
    return classes.find('GBullet') ?? BareBullet;
  }

  override get enterType(): number {
    return this.effectResCfg?.target ?? 0;
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.onAddBullet(this);
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.onRemoveBullet(this);
  }

  protected override setInitialPos(isFirst: boolean): void {
    super.setInitialPos(isFirst);
    const { scene, extraData } = this;
    const { pos, right, mx, my, offsetx, offsety, isRandom, randomw, randomh } = extraData;
    const ahead = right ? 1 : -1;
    const spread = (size: number) => (isRandom ? Math.floor(Functor.random(scene?.seedr) * size) : 0);
    const x = ahead * (offsetx + spread(randomw));
    const y = offsety + spread(randomh);
    // These bullets are fixed on the screen.
    if (scene && (this.enterType === 2 || this.enterType === 3)) {
      pos.x = Math.ceil(scene.camera.width / 2) + x;
      pos.y = scene.roadTop + Math.ceil((scene.roadFloor - scene.roadTop) / 2) + y;
      if (this.enterType === 3) pos.y -= scene.offsety;
    } else {
      pos.x += ahead * mx + x;
      pos.y += my + y;
    }
    this.onClientLocation(pos.x, pos.y, 0, right);
    const { pivot, width, height } = this.#special ?? {};
    this.updateRectangle(plain(pivot, 1), this.x, this.y, plain(width), plain(height));
  }

  /** The bullet starts immediately, without waiting for its pictures. */
  protected override createGuise(): void {
    super.createGuise();
    this.onGuiseLoaded();
  }

  override onDestroy(): void {
    stopBattleSounds(this.hashCode);
    super.onDestroy();
    this.changeDependTarget(undefined);
    if (this.extraData?.pos instanceof Point) Point.release(this.extraData.pos);
    this.extraData = undefined!;
    this.bulletCfg = this.effectResCfg = this.#special = undefined;
    this.hitEids.clear();
  }

  changeDependTarget(target: Role | undefined): void {
    this.dependTarget?.removeListener('onExeuntScene', this.leaveScene, this);
    this.dependTarget = target;
    target?.addListener('onExeuntScene', this.leaveScene, this);
  }

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    const target = this.dependTarget;
    if (target) this.onClientLocation(target.x, target.y + target.z, 0, this.right);
  }

  /**
   * Called for each frame of the bullet's animation. `dx` and `dy` are 0 if the frame doesn't move the
   * bullet.
   */
  onBulletActionMove(dx: number, dy: number, rateX: number, rateY: number): void {
    if (!dx && !dy) return;
    const distance = dx * rateX;
    const place = this.onAdjustPos(this.right ? this.x + distance : this.x - distance, this.y + dy * rateY);
    this.onClientLocation(place.x, place.y, this.z, this.right);
  }

  /**
   * Keeps the bullet within the movement range of its owner. Bullets of companions, and bullets with an
   * `enterType` above 1, can leave this range.
   */
  override onAdjustPos(x: number, y: number): PointLike {
    const { scene, enterType } = this;
    const owner = scene?.getSpriteByEid(this.castereid);
    const isBound =
      enterType < 2 &&
      scene?.wavePosType !== WavePlaces.NONE &&
      isA(owner, 'Role') &&
      !owner.isDead &&
      !COMPANIONS.includes(owner.$className);
    const kind = isA(owner, 'BattleRole') ? owner.boundaryKind : Mover.MONSTER;
    const bounds = isBound && scene?.getBoundarys(kind);
    return super.onAdjustPos(bounds ? Math.min(Math.max(x, bounds.left), bounds.right) : x, y);
  }

  onBulletEffectEnd(): void {
    const { scene, extraData } = this;
    const { endBullets } = this.#special ?? {};
    if (scene && endBullets?.length && mayLaunch(this.prid, scene)) {
      for (const bId of endBullets) {
        launchBullet(scene, { bId: plain(bId) }, { ...extraData, right: this.right }, this.getTrans());
      }
    }
    this.leaveScene();
  }

  // Hits

  bulletHit(): void {
    const { scene } = this;
    const special = this.#special;
    const index = this.hitIndex++;
    const stage = special?.bullets?.[index];
    if (!stage || !scene || special.obtacle) return;
    const width = plain(stage.width);
    const offsetX = plain(stage.offsetX);
    const left = this.right ? this.x + offsetX : this.x - width - offsetX;
    this.rectangle?.set(left, this.y + plain(stage.offsetY), width, plain(stage.height));

    const hit = Data.getSpecialValue('BulletDataNew_s', this.bid, 'hit') ?? {};
    const max = plain(special.maxHitCount);
    const mostEach = plain(special.sameTargetHitCount);
    const isLast = index === special.bullets.length - 1;
    let struck = 0;
    let struckBoss = false;
    const targets = scene.getBulletHitTargets(this, this.skillId, hit, plain(stage.rangeY));
    const buff = targets.length ? this.#getBuff(stage) : undefined;
    for (const target of targets) {
      if (mostEach) {
        const before = this.hitEids.get(target.$eid) ?? 0;
        if (before >= mostEach) continue;
        this.hitEids.set(target.$eid, before + 1);
      }
      this.hitEntity(target, stage, buff, isLast);
      // The hit may have killed the unit that the bullet follows, which removes the bullet.
      if (this.scene !== scene) return;
      struck++;
      struckBoss ||= isA(target, 'Monster') && target.isBoss;
      if (++this.hitNum === max) {
        this.leaveScene();
        return;
      }
    }
    if (!struck) return;
    // In the main stage, only hits on bosses count for the combo. Otherwise, the combo would never end there.
    if (isA(scene, 'MainRoom') && !(scene.isBoss && struckBoss)) return;
    scene.noticeMaxComboCount(this.prid, plain(maskedRow('SkillDataNew', this.skillId)?.caromRatio, 1));
  }

  /** Returns the buff that the targets of a hit receive. */
  #getBuff(stage: Masked<BulletStage>): BuffExtra | undefined {
    const buffId = plain(stage.buffId);
    if (!buffId || !this.#mayBuff()) return undefined;
    const { right } = this;
    const { casterrid, castereid, skillId: id, skillLevel: level, side, isSpecial } = this.extraData;
    return getBuffExtraData(buffId, level, 0, casterrid, castereid, id, level, right, side, 1, 1, isSpecial);
  }

  private hitEntity(
    target: Role,
    stage: Masked<BulletStage>,
    buff: BuffExtra | undefined,
    isLast: boolean,
  ): void {
    const { scene } = this;
    if (buff && !target.isDead) scene!.addWaitBuff(target, buff);
    const defenceId = plain(stage.defenceId);
    target.hurt(defenceId, defenceId ? this.getHurtMoveInfoData(target, stage) : undefined, isLast);
    const effect =
      performanceLevel() === PerformanceLevel.HIGH
        ? Data.getItem('EffectResData', plain(stage.effect))
        : undefined;
    // Effects with a `target` of 2 or 3 are fixed on the screen, so they can't be shown on a unit.
    if (effect && (effect.target ?? 0) < 2) scene?.addWaitHitEffect(target, effect);
  }

  /** Returns false if the client of another player adds the buffs of this bullet. */
  #mayBuff(): boolean {
    const { scene, prid } = this;
    const scenes = SceneManager.in;
    if (!scene || !prid || prid === Player.in?.rid) return true;
    if (scenes.isSeeOtherPve(scene.sceneType)) return false;
    return !(scenes.isTeamPve(scene.sceneType) && scene.getPlayerAvatar(prid)?.side === this.side);
  }

  private getHurtMoveInfoData(target: Role, stage: Masked<BulletStage>): MoveInfo {
    const bulletDirType = plain(stage.bulletDirType, 1);
    const owner = bulletDirType === 2 ? this.scene?.getSpriteByEid(this.castereid) : undefined;
    // The fields are set one by one, because an object with the values would be a second allocation for each
    // hit.
    const info = new MoveInfo();
    info.srceid = this.castereid;
    info.skillId = this.skillId;
    info.desteid = target.$eid;
    info.moveType = plain(stage.moveType, 1);
    info.moveRateX = plain(stage.moveRateX, 1);
    info.moveRateY = plain(stage.moveRateY, 1);
    info.speedX = plain(stage.speedX);
    info.speedY = plain(stage.speedY);
    info.bulletDirType = bulletDirType;
    info.moveRight = owner && target.inScene ? target.x >= owner.x : this.right;
    info.forceAdjust = true;
    info.skipRenderFrameX = plain(stage.skipFrameX);
    info.skipRenderFrameY = plain(stage.skipFrameY);
    return info;
  }
}

classes.register('com.Bullet', Bullet);
