import { tellRefusal } from '#framework/prompts/refusals';
import { classes, isA, type Of } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { Props, Struct } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import type { Remote } from '#platform/core/remote/Mailbox';
import type { Room } from '../Room';
import { SceneManager } from '../SceneManager';
import type { Sprite } from '../Sprite';
import { Agent } from './Agent';

type Role = Of<'Role'>;

/** Milliseconds between two reports of the damage by monsters. */
const REPORT_INTERVAL = 500;

/** Base class of agents in battles. Sends the requests that concern the room or the player's units. */
export interface RoomAgent extends Props<'RoomAgent'> {}
export class RoomAgent extends Agent {
  declare readonly hall: Remote<'RoomAgent', 'hall'>;
  declare scene: Room | undefined;

  // IDs of the player's units: for each unit the entity ID, and the ID of its row in the tables. Each unit sets its IDs
  // when it enters the room. Except for `soldierId`, the IDs of the rows are only kept for extensions.
  avatareid = 0;
  avatarId = 0;
  soldiereid = 0;
  soldierId = 0;
  goddesseid = 0;
  goddessId = 0;
  peteid = 0;
  petId = 0;
  perieid = 0;
  periId = 0;
  stoiceid = 0;
  stoicId = 0;
  spiriteid = 0;
  spiritId = 0;

  /**
   * Entity IDs of the player's previous heroes, one for each kind. A new hero starts at the position of the
   * previous hero of the same kind.
   */
  lastAvatareid = 0;
  lastSoldiereid = 0;
  lastGoddesseid = 0;
  /**
   * Saved cooldowns for the player's next companions, one for each kind, as a fraction of the full cooldown.
   * -1 if no cooldown is saved. `Caster` builds the names of these fields from the kind of the companion.
   */
  lastPetSkillCd = -1;
  lastPeriSkillCd = -1;
  lastStoicSkillCd = -1;

  /** Whether the last request was for a pause. The room's `isPause` only changes when the server answers. */
  pauseAsked = false;
  combo: Of<'Combo'> | undefined;
  #reportIn = REPORT_INTERVAL;
  /**
   * Damage by monsters that wasn't reported yet. The keys are the entity IDs of the target and of the
   * attacker.
   */
  readonly #hurts = new Map<number, Map<number, number>>();

  protected override createModule(): void {
    super.createModule();
    const Combo = classes.find('Combo');
    if (Combo) this.combo = GameService.createGameCom(Combo, this, false, true);
  }

  on_level(): void {
    this.updateHeroLevel();
  }

  updateHeroLevel(): void {
    for (const unit of this.getRoles()) unit.updateLevel();
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.updateHeroLevel();
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.stopNoticeCombo();
    this.reset();
  }

  override reset(_isEntering?: boolean): void {
    this.lastAvatareid = this.lastSoldiereid = this.lastGoddesseid = 0;
    this.lastPetSkillCd = this.lastPeriSkillCd = this.lastStoicSkillCd = -1;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.avatareid = this.soldiereid = this.goddesseid = 0;
    this.peteid = this.perieid = this.stoiceid = this.spiriteid = 0;
    this.avatarId = this.soldierId = this.goddessId = 0;
    this.petId = this.periId = this.stoicId = this.spiritId = 0;
    this.#hurts.clear();
    ObjectPool.push(this.combo);
    this.combo = undefined;
  }

  getRoles(withCompanions = true): Role[] {
    const { scene } = this;
    if (!scene) return [];
    const heros = [
      scene.heros.get(this.avatareid),
      scene.heros.get(this.soldiereid),
      scene.heros.get(this.goddesseid),
    ];
    const companions = withCompanions
      ? [
          scene.pets.get(this.peteid),
          scene.peris.get(this.perieid),
          scene.stoics.get(this.stoiceid),
          scene.spirits.get(this.spiriteid),
        ]
      : [];
    return [...heros, ...companions].filter(unit => unit !== undefined);
  }

  getProps(name: string): number {
    return this.getRoles(false).reduce((sum, unit) => sum + unit.props.gv(name), 0);
  }

  getIsDead(): boolean {
    const heros = this.scene?.heroList.filter((hero: Role) => this.isHold(hero)) ?? [];
    return heros.length > 0 && heros.every((hero: Role) => hero.isDead);
  }

  getLastHero(hero: Role): Role | undefined {
    const field = lastField(hero);
    const last = field && GameService.getEntity(this[field]);
    return isA(last, 'Hero') ? last : undefined;
  }

  clearLastHero(hero: Role): void {
    const field = lastField(hero);
    if (field) this[field] = 0;
  }

  noticeMaxComboCount(count: number): void {
    this.combo?.noticeMaxComboCount(count);
  }

  stopNoticeCombo(): void {
    this.combo?.stop();
  }

  ready(): void {
    if (this.hold) this.hall.ready();
  }

  giveUp(): void {
    this.hall.giveUp();
    this.checkConnection();
  }

  quit(): void {
    this.scene?.removeOverTimeQuit();
    this.hall.quit();
    this.checkConnection();
  }

  reqPause(isPause: boolean, roomEid: number): void {
    this.pauseAsked = isPause;
    this.hall.pause(isPause, roomEid);
  }

  /** Always returns true, for extensions. */
  reqWave(): boolean {
    this.hall.reqWave();
    return true;
  }

  /** Called when all heroes of a player are dead. Subclasses report this to the server. */
  allHeroDie(_rid: number): void {}

  /**
   * Called when a monster has died. Subclasses report this to the server if the client calculates the fight.
   */
  killMonster(_monster: Sprite): void {}

  /** Called when the server has answered a pause request. */
  pause(ret: number): void {
    tellRefusal(ret);
  }

  rroomEnd(_result: number, _items: readonly Struct<'ItemInfo'>[]): void {}

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    const { scene } = this;
    if (scene && !scene.isPause) this.combo?.onEnterFrame(dt);
    if (!this.#reportsHurts) return;
    this.#reportIn -= dt;
    if (this.#reportIn <= 0) this.syncAll();
  }

  /** Whether this client reports the damage that monsters cause to the player's heroes. */
  get #reportsHurts(): boolean {
    const isSynced = this.scene && SceneManager.in.isSyncHeroHp(this.scene.sceneType);
    return !!isSynced && (this.hold || this.robatIsOwnerPlayer);
  }

  /**
   * Adds up the damage that a monster has caused. With `now`, reports the damage immediately, because the
   * target has died.
   */
  monsterAttak(attackereid: number, targeteid: number, _skillId: number, hurt: number, now: boolean): void {
    let attackers = this.#hurts.get(targeteid);
    if (!attackers) {
      attackers = new Map();
      this.#hurts.set(targeteid, attackers);
    }
    attackers.set(attackereid, (attackers.get(attackereid) ?? 0) + hurt);
    if (now) this.syncAll();
  }

  syncAll(): void {
    if (!this.#reportsHurts) return;
    this.#reportIn = REPORT_INTERVAL;
    const list = GameService.newArray('AttackInfo');
    for (const [targetEid, attackers] of this.#hurts) {
      for (const [attackerEid, hurt] of attackers) {
        list.push(
          Object.assign(GameService.newStruct('AttackInfo'), { attackerEid, targetEid, skillId: 0, hurt }),
        );
      }
    }
    this.#hurts.clear();
    if (list.length) this.hall.monsterAttak(list);
  }
}

type LastField = 'lastAvatareid' | 'lastSoldiereid' | 'lastGoddesseid';

function lastField(hero: Role): LastField | undefined {
  if (isA(hero, 'Avatar')) return 'lastAvatareid';
  if (isA(hero, 'Soldier')) return 'lastSoldiereid';
  return isA(hero, 'Goddess') ? 'lastGoddesseid' : undefined;
}

classes.register('RoomAgent', RoomAgent);
