import { App } from '#platform/core/App';
import { Role } from './Role';

type Kind = 'Pet' | 'Peri' | 'Stoic' | 'Spirit';

/**
 * Base class of companions. A player has at most one companion of each kind in a fight. Companions can't be
 * hit.
 */
export abstract class Companion extends Role {
  protected abstract readonly kind: Kind;
  /**
   * Events for the battle interface. They are raised when the player's companion enters a scene, and when it
   * is removed.
   */
  protected abstract readonly codes: { readonly entered: string; readonly left: string };

  constructor() {
    super();
    // `canbeHit` is a field of the base class, so a getter in this class would have no effect.
    Object.defineProperty(this, 'canbeHit', { get: () => false, set() {} });
  }

  protected get agent() {
    return this.scene?.getAgentByRid(this.prid);
  }

  protected get avatar() {
    return this.scene?.getPlayerAvatar(this.prid);
  }

  /** Companions can't die. Without this empty method, reflected damage could kill a companion. */
  override checkDead(): void {}

  #tell(code: string): void {
    if (this.hold) App.dispatch(code, { eid: this.$eid });
  }

  /** Stores the companion's IDs in the object that represents its player. */
  #enlist(eid: number, id: number): void {
    const name = this.kind.toLowerCase() as Lowercase<Kind>;
    if (this.agent) Object.assign(this.agent, { [`${name}eid`]: eid, [`${name}Id`]: id });
  }

  protected abstract get rowId(): number;

  protected override onEnterScene(): void {
    super.onEnterScene();
    this.#enlist(this.$eid, this.rowId);
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    this.scene?.[`onAdd${this.kind}`](this as never);
    this.#tell(this.codes.entered);
  }

  protected override onLeaveScene(): void {
    super.onLeaveScene();
    this.#enlist(0, 0);
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    this.scene?.[`onRemove${this.kind}`](this as never);
  }

  override onDestroy(): void {
    this.#tell(this.codes.left);
    super.onDestroy();
  }

  /** Resets the cooldowns before the fight against the boss of a stage. */
  override onReqBoss(_isBossFight: boolean, isStageBoss: boolean): void {
    if (isStageBoss) this.skill.initSkillCD();
  }
}
