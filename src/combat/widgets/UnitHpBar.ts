import { classes, isA } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import { DisplayContainer } from '#platform/engine/DisplayContainer';
import { ProgressBar } from '#platform/kit/ProgressBar';

/** Health bar above a unit. */
export class UnitHpBar extends DisplayContainer {
  owner: object | undefined;
  readonly bar = new ProgressBar();

  constructor(skinName = 'HeroHpBarSkin') {
    super();
    this.touchEnabled = this.touchChildren = false;
    this.bar.skinName = skinName;
    this.bar.width = 81;
    this.bar.height = 9;
    this.addChild(this.bar);
  }

  initialize(owner: object): void {
    this.owner = owner;
    this.visible = true;
  }

  /** Resets the bar, because it is used again for a different unit. */
  override destroy(): void {
    this.owner = undefined;
    this.visible = true;
  }

  /** Places the centre of the bar at a point of the unit. */
  centreAt({ x, y }: PointLike): void {
    this.position.set(x - 41, y - 5);
  }

  updateHeroHp(): void {
    if (isA(this.owner, 'BattleRole')) this.#show(this.owner.props.gv('maxHp'), this.owner.props.gv('hp'));
  }

  changeHeroHp(_change?: number): void {
    const { owner } = this;
    if (!isA(owner, 'BattleRole')) return;
    this.bar.value = owner.isDead ? 0 : owner.props.gv('hp');
  }

  updateCityAgentHp(): void {
    if (isA(this.owner, 'CityAgent')) this.#show(100, 100 * this.owner.hpRate);
  }

  updateNpcHp(): void {
    if (isA(this.owner, 'Npc')) this.#show(100, 100 * this.owner.hpRate);
  }

  #show(maximum: number, value: number): void {
    this.bar.minimum = 0;
    this.bar.maximum = maximum;
    this.bar.value = value;
  }
}

/** Health bar of the player's own units and of the player's team. */
export class HeroHpBar extends UnitHpBar {
  constructor() {
    super('HeroHpBarSkin');
  }
}

/** Health bar of all other units on the player's side. */
export class OtherHpBar extends UnitHpBar {
  constructor() {
    super('OtherHpBarSkin');
  }
}

/** Health bar of enemies. */
export class MonsterHpBar extends UnitHpBar {
  constructor() {
    super('MonsterHpBarSkin');
  }
}

/** Health bar of guild members in cities. */
export class GuildHpBar extends UnitHpBar {
  constructor() {
    super('GuildHpBarSkin');
  }
}

classes.register('com.UnitHpBar', UnitHpBar);
classes.register('com.HeroHpBar', HeroHpBar);
classes.register('com.OtherHpBar', OtherHpBar);
classes.register('com.MonsterHpBar', MonsterHpBar);
classes.register('com.GuildHpBar', GuildHpBar);
