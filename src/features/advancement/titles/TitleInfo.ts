import { AbilityUtils } from '#data/AbilityUtils';
import { Item, type ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { holds } from '#player/growth/GrowthCom';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.titlesKnown]: undefined;
    [Events.titleChanged]: { id: number };
    [Events.titleWorn]: { id: number };
    [Events.titleTimeChanged]: { id: number };
  }
}

const TitleStatus = { LOCKED: 0, ACTIVE: 1, ACTIVATABLE: 2 } as const;

type Change = typeof Events.titleChanged | typeof Events.titleWorn | typeof Events.titleTimeChanged;

/** Title of the player. `status` tells whether it is locked, can be activated, or is active. */
export class TitleInfo {
  // Constant values. The tips of items that activate titles or companions read these properties.
  readonly effectActionName = 'idle';
  readonly quality = 0;
  readonly activationItem2 = 0;
  readonly activationItemNum2 = 0;
  readonly demolitionNum = 0;

  #status: number = TitleStatus.LOCKED;
  #isWear = false;
  #activeTime = 0;
  #expireTime = 0;
  #ability: number | undefined;

  constructor(private readonly cfg: Partial<Loaded<'TitleData'>>) {}

  get id(): number {
    return this.cfg.id ?? 0;
  }
  get name(): string {
    return this.cfg.name ?? '';
  }
  get effectRes(): string {
    return this.cfg.res ?? '';
  }
  get attId(): number {
    return this.cfg.attId ?? 0;
  }
  get activationItem(): number {
    return this.cfg.needItemId ?? 0;
  }
  get timeLimit(): number {
    return Math.max(0, this.cfg.timeLimit ?? 0);
  }

  get status(): number {
    return this.#status;
  }
  set_status(value: number): void {
    if (!isNewNumber(value, this.#status)) return;
    this.#status = value;
    this.#raise(Events.titleChanged);
  }

  get isWear(): boolean {
    return this.#isWear;
  }
  set_isWear(value: boolean): void {
    if (typeof value !== 'boolean' || value === this.#isWear) return;
    this.#isWear = value;
    this.#raise(Events.titleWorn);
  }

  // `activeTime` and `expireTime` are unused in this project, but kept for extensions.

  /** Time when the title was activated, in milliseconds. 0 if the server hasn't sent it. */
  get activeTime(): number {
    return this.#activeTime;
  }
  get expireTime(): number {
    return this.#expireTime;
  }
  set_activeTime(value: number): void {
    if (!Number.isFinite(value)) return;
    this.#activeTime = value;
    const end = value + this.timeLimit * 1000;
    if (!this.timeLimit || end === this.#expireTime) return;
    this.#expireTime = end;
    this.#raise(Events.titleTimeChanged);
  }

  #raise(code: Change): void {
    if (use('TitleCon')?.isInitFinished) App.dispatch(code, { id: this.id });
  }

  get isActive(): boolean {
    return this.status === TitleStatus.ACTIVE;
  }
  /**
   * True if the title can be activated. Also updates the status of a locked title if the bag contains the
   * required item.
   */
  get isCanActive(): boolean {
    const { status, activationItem } = this;
    if (status === TitleStatus.LOCKED && activationItem && holds(activationItem, 1)) {
      this.set_status(TitleStatus.ACTIVATABLE);
    }
    return this.status === TitleStatus.ACTIVATABLE;
  }
  get checkRedPoint(): boolean {
    return this.isCanActive;
  }

  get needItem(): ItemLike | undefined {
    return Item.getItemObject(0, this.activationItem);
  }
  get getAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.attId);
  }
  get ability(): number {
    return (this.#ability ??= AbilityUtils.calculateAttListAbility(this.getAtts));
  }
  get activateAbility(): number {
    return this.ability;
  }
}

classes.register('com.TitleInfo', TitleInfo, ['IItemActivationTip']);
