/*
 * Keeps the player in a room where groups of monsters return without end, and lets the player pay
 * power to call a boss into it. Requests find the current battle through the player, and the
 * battle checks the cost and the waiting time and tracks the boss. A killed boss puts its rewards
 * into a bag that belongs to the tower, from which a separate request moves them to the player.
 * The kept state holds the bags and the last kill of each boss, and is sent again when the player
 * joins.
 */
import { Feature } from '#data/features';
import type { Struct } from '#platform/core/remote/calls';
import { towers } from '../../content/dungeons/demonTowers';
import { effects } from '../../content/goods';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import type { Goods } from '../bag';
import { exchange } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf, whenUsed } from '../items';
import { Battle, BOSS_PLACE, battleOf, below, enter, itemInfos, PLACES } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { codeOf, paramOf, rowOf } from '../tables';

// Two towers with the same rules. The player stays in a room, and uses power to call the bosses of this room.

type Player = Entity<'Player'>;
type Name = keyof typeof towers;

/**
 * Everything that differs between the towers is data here. The values of `power` and `used` are
 * names of player properties, `most` is the name of the parameter with the daily item limit, and
 * `name` is the key into the kept state and the stage content.
 */
const DARK = {
  name: 'DarkTower',
  room: 'DarkTowerRoom',
  table: 'DarkTowerData',
  funcId: Feature.DEMON_TOWERS,
  itemId: 40,
  most: 'VIT_MAX_NUM',
  power: 'darkTowerPower',
  used: 'darkTowerItemUseNum',
} as const;
const SOUL = {
  name: 'SoulTower',
  room: 'SoulTowerRoom',
  table: 'SoulTowerData',
  funcId: 62_083,
  itemId: 1085,
  most: 'SOUL_TOWER_VIT_MAX_NUM',
  power: 'soulTowerPower',
  used: 'SoulTowerItemUseNum',
} as const;
type Kind = typeof DARK | typeof SOUL;
const KINDS: readonly Kind[] = [DARK, SOUL];

/** Power for calling bosses at the start of a day, unless the player has more left. */
const DAILY_POWER = 60;
const [NEW, CHANGED] = [1, 2];

const empty = () => ({
  kills: [] as { towerId: number; bossId: number; time: number }[],
  items: [] as { idx: number; id: number; num: number; extra: string }[],
});
const kept = keep('towers', () => ({ DarkTower: empty(), SoulTower: empty() }));

/**
 * Counts as plan 0 while the feature is closed, which keeps the player out of stages that require
 * a plan.
 */
const planOf = (player: Player) => (isOpenFor(player, Feature.PLANS) ? player.props.planId : 0);

/** Raises the power for calling bosses to the daily minimum, and resets the number of power items used today. */
function refresh(player: Player): void {
  for (const { power, used } of KINDS) {
    // A player with 15 power gets 60, while one with 240 keeps them.
    player.props[power] = Math.max(player.props[power], DAILY_POWER);
    player.props[used] = 0;
  }
}
eachDay(refresh);
whenJoined(player => {
  const { DarkTower: dark, SoulTower: soul } = kept(player);
  player.client.onDarkTowerInfo(dark.kills, dark.items);
  player.client.onSoulTowerInfo(soul.kills, soul.items);
});

// Accepts or refuses the whole number at once. With a limit of 10 and 4 used today, 6 are left, so
// a request for 7 returns the message and changes nothing.
whenUsed(effects.towerPower, ({ id, misc }, num, _choice, player) => {
  const kind = KINDS.find(({ itemId }) => itemId === id);
  const left = kind ? paramOf(kind.most)! - player.props[kind.used] : 0;
  if (!kind || num > left) return `tower_pills_left_${left}`;
  player.props[kind.used] += num;
  player.props[kind.power] += num * (misc?.[0] ?? 0);
  return [];
});

// Rewards in the towers' bags

function store(player: Player, { name }: Kind, goods: readonly Goods[]): void {
  const { items } = kept(player)[name];
  const changes = goods.map(({ id, num }) => {
    const stack = items.find(each => each.id === id);
    // One more than the highest index in use: a bag with 1 and 3 continues with 4, and an empty
    // bag starts with 1.
    const idx = 1 + Math.max(0, ...items.map(each => each.idx));
    if (stack) stack.num += num;
    else items.push({ idx, id, num, extra: '' });
    // Sends a copy with the new total and not the increase: adding 2 to a stack of 5 reports 7.
    // The copy also keeps this entry unchanged if a later item in the same list raises the stack
    // again.
    return { ...(stack ?? items.at(-1)!), type: stack ? CHANGED : NEW, fromId: 0 };
  });
  tellBag(player, name, changes);
}

function tellBag({ client }: Player, name: Name, changes: readonly Struct<'TowerBagChange'>[]): void {
  if (name === 'DarkTower') client.onDarkTowerBagChange(changes);
  else client.onSoulTowerBagChange(changes);
}

function takeAll(player: Player, { name }: Kind): void {
  const own = kept(player)[name];
  if (!own.items.length) return;
  // If the exchange fails, the tower's bag stays as it is, and the player can ask again later.
  const ret = exchange(player, [], own.items);
  if (ret) {
    player.client.onCommonRet(ret);
    return;
  }
  // Collected before the bag is emptied, because the client is told about each stack that leaves
  // it.
  const changes = own.items.map(each => ({ ...each, type: 0, fromId: 0 }));
  own.items = [];
  tellBag(player, name, changes);
}

// Fights and requests

const MONSTER = { baseHp: 0.5, basePa: 2, basePd: 0.4 };
const BOSS = { baseHp: 3, basePa: 3, basePd: 0.8 };
const GROUP = 3;

/**
 * A room without an end: a cleared group is replaced, and neither a victory over a boss nor a
 * defeat closes it. A boss ID above 0 means that its cost is still at stake, so each way in which
 * the boss goes away must reset the ID.
 */
class TowerBattle extends Battle<'DarkTowerRoom' | 'SoulTowerRoom'> {
  readonly #stage;
  /** ID of the current boss in this room; 0 if there is none. */
  #bossId = 0;
  #bossStart = 0;

  constructor(
    player: Player,
    readonly kind: Kind,
    readonly towerId: number,
  ) {
    // Tower IDs start at 1, and the list at 0.
    const stage = towers[kind.name][towerId - 1];
    super(player, kind.room, { name: stage.name, roundMap: mapOf(stage.map), towerId });
    // Must come before begin, because choosing the first group reads this field.
    this.#stage = stage;
    const heroIds = stage.bosses.map(({ heroId }) => heroId);
    this.begin(this.#group(), [...new Set([...stage.monsters, ...heroIds])]);
  }

  get hasBoss(): boolean {
    return this.#bossId > 0;
  }

  get #row() {
    return rowOf(this.kind.table, this.towerId)!;
  }

  /**
   * Picks each monster on its own, so the same kind can appear more than once in a group.
   */
  #group(): any[] {
    const { monsters, level } = this.#stage;
    return this.listOf(
      'MonsterSpawn',
      PLACES.slice(0, GROUP).map(([x, y]) =>
        this.spawn(monsters[below(monsters.length)], level, MONSTER, `${x + below(50)},${y - below(30)}`),
      ),
    );
  }

  /** Calls a boss, which costs power. Returns 0 or an error code. */
  summon(bossId: number): number {
    const { props } = this.player;
    // Boss IDs start at 1. An ID outside the list finds no row and is refused before anything is
    // paid.
    const boss = this.#row.datas?.[bossId - 1];
    const last = kept(this.player)[this.kind.name].kills.find(
      kill => kill.towerId === this.towerId && kill.bossId === bossId,
    );
    if (!boss || this.#bossId) return codeOf('dark_tower_has_boss');
    // A boss killed at second 1000 with a time of 3600 can be called again from second 4600.
    if (last && last.time + boss.time > seconds(this.player)) return codeOf('tower_boss_away');
    const vit = this.#row.vit ?? 0;
    if (props[this.kind.power] < vit) return codeOf('dark_tower_power_not_enough');
    // Paid after the last check, so a refused call costs nothing.
    props[this.kind.power] -= vit;
    this.#bossId = bossId;
    this.#bossStart = seconds(this.player);
    const spawned = this.spawn(this.#stage.bosses[bossId - 1].heroId, boss.bossLevel, BOSS, BOSS_PLACE, true);
    this.common.client.refreshMonster(this.listOf('MonsterSpawn', [spawned]));
    return 0;
  }

  protected override onKill({ isBoss, heroId }: { isBoss: boolean; heroId: number }): readonly Goods[] {
    if (!isBoss) return [];
    const { player, kind, towerId } = this;
    const bossId = this.#bossId;
    const { color, reward = [], probability = [], firstDrop } = this.#row.datas![bossId - 1];
    const own = kept(player)[kind.name];
    // Has to be determined before this kill is saved below, or no kill would count as the first.
    const isFirst = !own.kills.some(kill => kill.towerId === towerId && kill.bossId === bossId);
    const first = isFirst ? dropsOf(firstDrop) : [];
    // The chance is in percent, and each reward is drawn on its own, so one boss can give several
    // or none. A reward without a probability compares with NaN and is never given.
    const found = reward
      .filter((_, index) => 100 * Math.random() < Number(probability[index]))
      .map(id => ({ id, num: 1 + below(color) }));
    const time = seconds(player);
    // Replaces the older kill of the same boss, so the list holds one entry per boss with the
    // latest time.
    own.kills = own.kills.filter(kill => kill.towerId !== towerId || kill.bossId !== bossId);
    own.kills.push({ towerId, bossId, time });
    // From here on, leaving the room refunds nothing, and another boss can be called.
    this.#bossId = 0;
    did(player, 'towerBoss');
    store(player, kind, [...first, ...found]);
    const prize = [heroId, color, itemInfos(found)] as const;
    // The message for the dark tower carries just the random rewards, while the other one also
    // lists those for the first kill. Both kinds are in the bag either way.
    if (kind === DARK) {
      this.room.client.onAddBossAward(...prize);
      player.client.onDarkTowerBossKilled(towerId, bossId, time);
    } else {
      this.room.client.onAddBossAward(...prize, itemInfos(first));
      player.client.onSoulTowerBossKilled(towerId, bossId, time);
    }
    return [...first, ...found];
  }

  protected override onKilled(): void {}

  /** A defeat only revives the heroes and removes all monsters. The player stays in the room. */
  override fail(): void {
    // The power isn't refunded after a defeat. Resetting the ID also prevents a refund if the
    // player leaves later.
    this.#bossId = 0;
    this.monsters.clear();
    this.common.client.onClearMonster();
    this.room.client.onKilledByBoss();
  }

  /** Refunds the power for calling a boss if the player leaves during the fight. */
  override abandon(): void {
    if (this.#bossId) this.player.props[this.kind.power] += this.#row.vit ?? 0;
    // Makes sure that a second call can't refund the same boss again.
    this.#bossId = 0;
  }

  protected override onSecond(): void {
    if (!this.isReady) return;
    // A boss called at second 100 with a limit of 90 ends the fight at second 190. Without a boss,
    // the limit doesn't apply.
    const isLate = this.#bossId && seconds(this.player) >= this.#bossStart + (this.#row.time ?? 0);
    if (isLate) {
      this.player.client.onCommonRet(codeOf('battle_time_over'));
      this.fail();
    } else if (!this.monsters.size) this.common.client.refreshMonster(this.#group());
  }
}

type Answer = (towerId: number, ret: number) => void;

/**
 * Sends the answer first and builds the battle afterwards, and only if the answer is 0. A player
 * in a tower without an active boss may switch directly to another stage.
 */
function enterTower(player: Player, kind: Kind, towerId: number, answered: Answer): void {
  const row = rowOf(kind.table, towerId);
  // An unknown stage has no row and is treated as closed.
  const isFree =
    row &&
    isOpenFor(player, kind.funcId) &&
    player.props.level >= (row.roleLv ?? 0) &&
    planOf(player) >= (row.planLevel ?? 0);
  const battle = battleOf(player);
  const isFighting = battle instanceof TowerBattle && battle.hasBoss;
  const refusal = isFighting ? 'round_in_other_dungeon' : isFree ? '' : 'tower_stage_closed';
  const ret = away(player) || (refusal && codeOf(refusal)) || 0;
  answered(towerId, ret);
  if (!ret) enter(player, () => new TowerBattle(player, kind, towerId));
}

function callBoss(player: Player, kind: Kind, bossId: number): number {
  const battle = battleOf(player);
  // A request for one tower can't call a boss in the other, even though both use the same class.
  return battle instanceof TowerBattle && battle.kind === kind
    ? battle.summon(bossId)
    : codeOf('tower_stage_closed');
}

answer('Player', {
  reqEnterDarkTower: (player, towerId) =>
    enterTower(player, DARK, towerId, (...told) => player.client.onEnterDarkTower(...told)),
  reqDarkTowerBoss: (player, bossId) =>
    player.client.onDarkTowerBoss(bossId, callBoss(player, DARK, bossId), seconds(player)),
  reqGetDarkTowerAward: player => takeAll(player, DARK),
  reqEnterSoulTower: (player, towerId) =>
    enterTower(player, SOUL, towerId, (...told) => player.client.onEnterSoulTower(...told)),
  reqSoulTowerBoss: (player, bossId) =>
    player.client.onSoulTowerBoss(bossId, callBoss(player, SOUL, bossId), seconds(player)),
  reqGetSoulTowerAward: player => takeAll(player, SOUL),
});
