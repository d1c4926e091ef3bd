/*
 * Lets players start timed demon-slaying runs, claim experience when a run has ended, and call
 * bosses for loot. The state of a run lies in the player's props, not in the battle, so a run goes
 * on while the player is elsewhere; `SlayBattle` only fills the room with monsters.
 * `lastCutSoulRoomStartTime` drives the cycle: starting a run sets it, a speed-up moves it back,
 * and claiming the experience resets it to 0, which permits the next start. Boss calls are a
 * separate stock that refills over time.
 */
import { Feature } from '#data/features';
import { runs } from '../../content/bosses/demonSlay';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { addAttributes, listOf, updateAbility } from '../attributes';
import type { Goods } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { Battle, BOSS_PLACE, battleOf, below, enter, PLACES, spoils } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { money, pay } from '../wallet';

type Player = Entity<'Player'>;

const FREE = 1;
/**
 * Factor from the table's `time` to seconds: a `time` of 6 would make a run last 600 seconds.
 */
const HUNDREDTHS = 100;
const GROUP = 3;
const MOST_CALLS = paramOf('CUTSOUl_BOSS_MAXNUM_TIME')!.countMax;
/** Seconds after which the player can call one more boss. */
const CALL_EVERY = 600;
const RED_QUALITY = 6;

const MONSTER = { baseHp: 0.5, basePa: 2, basePd: 0.4 };
const BOSS = { baseHp: 5, basePa: 3, basePd: 1 };

/** Returns the ID of the demon-slaying run for the player's level. */
const runOf = ({ props }: Player): number => runs.findLastIndex(({ level }) => level <= props.level) + 1;

/** Returns the time in seconds at which the player's run ends; 0 if none was started. */
function endOf({ props }: Player): number {
  const { lastCutSoulRoomStartTime: start, cutSoulRoomId } = props;
  // A start time of 0 is returned as it is, so callers can tell "no run" from a run that has
  // ended.
  return start && start + HUNDREDTHS * (rowOf('CutSoulDate', cutSoulRoomId)?.time ?? 0);
}

/** Fight of the demon slaying. Groups of monsters appear while a run lasts; the player can call bosses at any time. */
class SlayBattle extends Battle<'CutSoulRoom'> {
  /**
   * Fixed when the battle is created, so a player who levels up inside the room keeps fighting the
   * same monsters.
   */
  readonly #run;

  /**
   * `id` counts from 1, hence the `id - 1`. `#run` has to be set before `begin`, because `#group`
   * reads it.
   */
  constructor(player: Player, id: number) {
    const run = runs[id - 1];
    super(player, 'CutSoulRoom', { name: '斩魂台', roundMap: mapOf('lava'), cutSoulId: id });
    this.#run = run;
    this.begin(this.#isBusy ? this.#group() : [], [...run.monsters, run.boss]);
  }

  /**
   * False without a run, but also when a run has ended and its experience is still unclaimed.
   */
  get #isBusy(): boolean {
    return endOf(this.player) > seconds(this.player);
  }

  /**
   * Builds one group, with a monster from the run's list at each of the first three places. The
   * small offsets vary the positions from group to group.
   */
  #group(): any[] {
    const { monsters, level } = this.#run;
    return this.listOf(
      'MonsterSpawn',
      PLACES.slice(0, GROUP).map(([x, y]) =>
        this.spawn(monsters[below(monsters.length)], level, MONSTER, `${x + below(50)},${y - below(30)}`),
      ),
    );
  }

  /**
   * Neither checks nor charges anything: `reqCallCutSoulBoss` has already taken the call. The boss
   * is two levels above the run, so a run for level 70 brings a boss of level 72.
   */
  override callBoss(): void {
    const { boss, level } = this.#run;
    const spawned = this.spawn(boss, level + 2, BOSS, BOSS_PLACE, true);
    this.room.client.refreshMonster(this.listOf('MonsterSpawn', [spawned]));
  }

  /**
   * Only bosses drop goods. Ordinary monsters give nothing here, since a run pays out its
   * experience through `reqGetCutSoulExp`.
   */
  protected override onKill({ isBoss, heroId }: { isBoss: boolean; heroId: number }): readonly Goods[] {
    if (!isBoss) return [];
    did(this.player, 'demonBoss');
    const items = spoils(this.player, dropsOf(this.#run.drop));
    this.room.client.onAddBossAward(heroId, RED_QUALITY, items);
    return items;
  }

  /**
   * Nothing more happens after a kill; the next group comes from `onSecond`.
   */
  protected override onKilled(): void {}

  /** A defeat only revives the heroes and removes all monsters. The player stays in the room. */
  override fail(): void {
    // Also removes living bosses, so a call lost in a defeat isn't refunded when the player leaves
    // later.
    this.monsters.clear();
    this.room.client.onClearMonster();
    this.room.client.onKilledByBoss();
  }

  /** Refunds the call of each living boss when the player leaves. */
  override abandon(): void {
    const { props } = this.player;
    const bosses = [...this.monsters.values()].filter(({ isBoss }) => isBoss);
    // The cap matters if a call was restored during the fight: with 5 calls again and one living
    // boss, the count stays at 5.
    props.cutSoulBossNum = Math.min(MOST_CALLS, props.cutSoulBossNum + bosses.length);
    // A full stock has no countdown, and `whenJoined` relies on 0 meaning full.
    if (props.cutSoulBossNum === MOST_CALLS) props.cutSoulBossNextAddTime = 0;
    this.monsters.clear();
  }

  /**
   * Sends the next group once the room is empty. A living boss counts as a monster too, so no
   * group appears beside it.
   */
  protected override onSecond(): void {
    if (this.isReady && this.#isBusy && !this.monsters.size) this.room.client.refreshMonster(this.#group());
  }
}

const slayOf = (player: Player): SlayBattle | undefined => {
  const battle = battleOf(player);
  return battle instanceof SlayBattle ? battle : undefined;
};

/** Restores all boss calls that are due, including those from the time when the player was offline. */
function refill(player: Player): void {
  const { props } = player;
  const now = seconds(player);
  // Each step counts from the previous due time, not from now, so no waiting time is lost. With 3
  // of 5 calls, a due time of 1000 and the clock at 1700, the first step gives 4 calls and a due
  // time of 1600, the second gives 5 calls and 0.
  while (props.cutSoulBossNum < MOST_CALLS && props.cutSoulBossNextAddTime <= now) {
    props.cutSoulBossNum++;
    props.cutSoulBossNextAddTime =
      props.cutSoulBossNum < MOST_CALLS ? Math.max(props.cutSoulBossNextAddTime, 1) + CALL_EVERY : 0;
  }
}

whenJoined(player => {
  const { props } = player;
  // No countdown means a full stock, which also gives new players all their calls.
  if (!props.cutSoulBossNextAddTime) props.cutSoulBossNum = MOST_CALLS;
  refill(player);
  player.addLoopTimer(1, () => {
    if (props.cutSoulBossNextAddTime && props.cutSoulBossNextAddTime <= seconds(player)) refill(player);
  });
});
eachDay(({ props }) => {
  // Resets only the count that sets the price. A run in progress or an unclaimed one is kept.
  props.cutSoulTimes = 0;
});

// Both the level and the experience not yet spent on levels add attributes, so each gain has to be
// followed by `updateAbility`.
addAttributes(player => {
  const { cutSoulLv, cutSoulExp } = player.props;
  if (!cutSoulLv && !cutSoulExp) return [];
  const level = rowsOf('CutSoulLvData').find(row => row.level === cutSoulLv);
  return [...listOf(level?.lvProp), ...listOf(paramOf('CUTSOUlEXP_ADDATT'), cutSoulExp)];
});

/**
 * Adds experience and buys as many levels as it covers: 140 experience at a cost of 96 gives one
 * level and leaves 44. At the last level, experience keeps accumulating.
 */
function gainExp(player: Player, exp: number): void {
  const { props } = player;
  props.cutSoulExp += exp;
  for (;;) {
    const row = rowsOf('CutSoulLvData').find(({ level }) => level === props.cutSoulLv);
    const hasNext = rowsOf('CutSoulLvData').some(({ level }) => level === props.cutSoulLv + 1);
    if (!row?.exp || !hasNext || props.cutSoulExp < row.exp) break;
    props.cutSoulExp -= row.exp;
    props.cutSoulLv++;
  }
  updateAbility(player);
}

const busy = () => codeOf('cut_soul_busy');

answer('Player', {
  reqEnterCutSoulRoom(player) {
    const id = runOf(player);
    // The ID is 0 if the player's level is below that of the first run.
    const isFree = id > 0 && isOpenFor(player, Feature.DEMON_SLAYING) && !slayOf(player);
    const ret = away(player) || (isFree ? 0 : busy());
    player.client.onEnterCutSoulRoom(ret);
    if (ret) return;
    const { cutSoulRoomId, lastCutSoulRoomStartTime } = player.props;
    // A run that is going on or unclaimed keeps its own room, even if the player's level now
    // unlocks a later one.
    enter(player, () => new SlayBattle(player, lastCutSoulRoomStartTime ? cutSoulRoomId : id));
  },
  reqStarCutSoulRoom(player) {
    const { props, client } = player;
    // Number of the paid run: 0 for the first run of the day, which is free, 1 for the second, and
    // so on.
    const ordinal = props.cutSoulTimes - FREE + 1;
    const price = ordinal > 0 ? paramOf('CUTSOUl_BUYNUM')?.[ordinal] : undefined;
    const most = rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.killDevilBuyCount ?? 0;
    const refuse = (ret: number) => client.onStarCutSoulRoom(ret, 0);
    // An ended run blocks a new start as well, until its experience has been claimed.
    if (!slayOf(player) || props.lastCutSoulRoomStartTime) return refuse(busy());
    if (ordinal > 0 && (ordinal > most || !price)) return refuse(codeOf('sys_buy_times_fail'));
    const ret = pay(player, price ? [money(price.moneyType, price.num)] : []);
    if (ret) return refuse(ret);
    props.cutSoulTimes++;
    // Taken from the room, not from the player's level, so that the duration and experience match
    // the monsters being fought.
    props.cutSoulRoomId = slayOf(player)!.room.props.cutSoulId;
    props.lastCutSoulRoomStartTime = seconds(player);
    did(player, 'demonSlay');
    client.onStarCutSoulRoom(0, props.lastCutSoulRoomStartTime);
  },
  reqCallCutSoulBoss(player) {
    const { props, client } = player;
    const battle = slayOf(player);
    if (!battle) return client.onCallCutSoulBoss(busy(), 0);
    if (props.cutSoulBossNum <= 0) return client.onCallCutSoulBoss(codeOf('cut_soul_no_calls'), 0);
    // The countdown starts only with the first call taken from a full stock; later calls leave it
    // running. The check therefore has to precede the decrement.
    if (props.cutSoulBossNum === MOST_CALLS) props.cutSoulBossNextAddTime = seconds(player) + CALL_EVERY;
    props.cutSoulBossNum--;
    client.onCallCutSoulBoss(0, seconds(player));
    battle.callBoss();
  },
  reqSpeedUpCutSoul(player) {
    const { props, client } = player;
    const { itemId: id, num } = paramOf('CUTSOUL_SPEEDUP')!;
    const end = endOf(player);
    const ret = end > seconds(player) ? pay(player, [{ id, num }]) : busy();
    // Moves the start back by the remaining time, so that the run ends now. With an end at 1000
    // and the clock at 700, the start moves back by 300.
    if (!ret) props.lastCutSoulRoomStartTime -= end - seconds(player);
    client.onSpeedUpCutSoul(ret);
  },
  reqGetCutSoulExp(player) {
    const { props, client } = player;
    const end = endOf(player);
    if (!end || end > seconds(player)) return client.onGetCutSoulExp(busy());
    const exp = rowOf('CutSoulDate', props.cutSoulRoomId)?.exp ?? 0;
    props.lastCutSoulExp = exp;
    // Has to be reset so that a repeated request finds no run and is refused.
    props.lastCutSoulRoomStartTime = 0;
    gainExp(player, exp);
    client.onGetCutSoulExp(0);
  },
});
