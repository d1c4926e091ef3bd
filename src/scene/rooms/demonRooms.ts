import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, type Of, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Props, Struct } from '#platform/core/remote/calls';
import { GameStatic } from '#ui/GameStatic';
import { UI } from '#ui/UI';
import { PlotEvent } from '../constants';
import { hasBoss, LRoom, type MonsterSpawn } from '../LRoom';

// Rooms in which bosses appear during the fight against other monsters.

type Items = readonly Struct<'ItemInfo'>[];

export interface BossAward {
  readonly body: number;
  readonly color: number;
  readonly items: Items;
  readonly time: number;
}

/** Seconds for which the health of one boss is shown, if there are several bosses. */
const DISPLAY_TIME = 2;

const isLivingBoss = (monster: Of<'Monster'>): boolean => monster.isBoss && !monster.isDead;

/**
 * Called at the end of a boss fight. Hides the boss's health. Revives all heroes if `isForAll` is set, and
 * otherwise only the dead ones.
 */
function endBossFight(room: LRoom, isForAll: boolean): void {
  room.deadHeros.clear();
  for (const hero of [...room.heroList]) if (isForAll || hero.isDead) hero.relive();
  GameStatic.setBossInfo(false);
}

/** Room in which the player fights endless waves of monsters, and can also call bosses. */
export interface CutSoulRoom extends Props<'CutSoulRoom'> {}
export class CutSoulRoom extends LRoom {
  /** Rewards for the killed bosses, newest first. */
  readonly itemList: BossAward[] = [];
  #bossTimer = 0;

  override refreshMonster(monsters: readonly MonsterSpawn[]): void {
    super.refreshMonster(monsters);
    if (!this.#bossTimer && hasBoss(monsters)) this.#showNextLater();
  }

  #showNextLater(): void {
    this.#bossTimer = this.addOnceTimer(DISPLAY_TIME, this.updateBossInfo);
  }

  #stopTimer(): void {
    this.delTimer(this.#bossTimer);
    this.#bossTimer = 0;
  }

  /** Shows the health of the next living boss. After the last boss, continues with the first one. */
  updateBossInfo(): void {
    this.#stopTimer();
    const shown = GameStatic.bossInfo?.target;
    const index = shown ? this.monsterList.indexOf(shown) : -1;
    const next =
      this.monsterList.find((monster, at) => at > index && isLivingBoss(monster)) ??
      this.monsterList.find((monster, at) => at < index && isLivingBoss(monster));
    if (next) {
      GameStatic.setBossInfo(true, next);
      this.#showNextLater();
    } else if (shown?.isDead) GameStatic.setBossInfo(false);
    App.dispatch(Events.demonsChanged);
  }

  get isBoss(): boolean {
    return this.monsterList.some(isLivingBoss);
  }

  onKilledByBoss(): void {
    endBossFight(this, true);
    Prompt.msgId('demon_boss_lost');
    App.dispatch(Events.demonsChanged);
    this.#stopTimer();
  }

  onAddBossAward(body: number, color: number, items: Items): void {
    this.itemList.unshift({ body, color, items, time: DateUtils.serverNow });
    App.dispatch(Events.demonRewardAdded);
    UI.in.openUI('DemonSlayRewardView');
  }

  /** Stops the heroes when the time is over and all monsters are dead. */
  onTimeNull(): void {
    const start = use('Player')?.lastCutSoulRoomStartTime;
    if (start || this.monsterList.some(({ isDead }) => !isDead)) return;
    this.waiting = true;
    for (const hero of this.heroList) hero.ai?.changeTarget(undefined);
  }

  protected override onMonsterDead(monster: Of<'Monster'>): void {
    super.onMonsterDead(monster);
    this.onTimeNull();
  }

  override onDestroy(): void {
    this.#bossTimer = 0;
    this.itemList.length = 0;
    super.onDestroy();
  }
}

/** Base class of the rooms for towers. The server decides when a boss fight ends. */
abstract class TowerRoom extends LRoom {
  protected abstract readonly tower: 'DarkTower' | 'SoulTower';

  /** Called when a boss has killed the heroes, or when the time for the fight is over. */
  onKilledByBoss(): void {
    endBossFight(this, false);
    Prompt.msgId('demon_boss_lost');
    App.dispatch(Events.plotEventRaised, { event: PlotEvent.TOWER_BOSS_LOST });
    use(this.tower)?.onKilledByBoss();
  }

  /** Called when a boss was killed. The tower's bag then contains the items that the boss has dropped. */
  onAddBossAward(): void {
    endBossFight(this, false);
    App.dispatch(Events.plotEventRaised, { event: PlotEvent.TOWER_BOSS_WON });
  }

  override onDestroy(): void {
    use(this.tower)?.resetData();
    super.onDestroy();
  }
}

export interface DarkTowerRoom extends Props<'DarkTowerRoom'> {}
export class DarkTowerRoom extends TowerRoom {
  protected readonly tower = 'DarkTower';
}

export interface SoulTowerRoom extends Props<'SoulTowerRoom'> {}
export class SoulTowerRoom extends TowerRoom {
  protected readonly tower = 'SoulTower';
}

classes.register('CutSoulRoom', CutSoulRoom);
classes.register('DarkTowerRoom', DarkTowerRoom);
classes.register('SoulTowerRoom', SoulTowerRoom);
