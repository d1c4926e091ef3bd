import { action } from '../content/actions';
import { AMBUSHERS } from '../content/combat';
import { finds, type Round, rounds } from '../content/stages';
import { addMeasure, did, remeasure } from './actions';
import { EXPERIENCE, type Goods, give } from './bag';
import { answer, follow, keep, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { command } from './developer';
import { dropsOf } from './items';
import { personOf } from './people';
import {
  Battle,
  BOSS_PLACE,
  battleOf,
  below,
  enter,
  FAILED,
  homeIs,
  PASSED,
  PLACES,
  spoils,
} from './rooms/Battle';
import { cardRates } from './shop/monthCard';
import { sendMail } from './social/mail';
import { codeOf, rowOf } from './tables';
import { DROPPED } from './wallet';

type Player = Entity<'Player'>;

const [GOLD, FAME] = [3, 4];

const WAVE = 7;
/** Number of remaining monsters at which the second half of a wave appears. */
const REINFORCED_AT = 2;
/** Chance in percent that a monster drops an item. */
const DROP_CHANCE = 12;
/** Position at which a monster appears behind the heroes. */
const AMBUSH = '-330,1190';

/** Attributes of a monster, relative to those of a hero of the same level without equipment. */
const MONSTER = { baseHp: 0.22, basePa: 3, basePd: 0.4 };
const GUARDIAN = { baseHp: 2.4, basePa: 4.4, basePd: 0.8 };
const CHAPTER_BOSS = { baseHp: 5.4, basePa: 3.3, basePd: 1 };
/** Increase in a boss's health and attack with each further round. 0.2 stands for 20%. */
const GROWTH = { baseHp: 0.2, basePa: 0.012 };

/** Mail for players who have won the last round. */
const FAREWELL = {
  title: '六章功成',
  text: '玄龙伏诛，落霞六章的首领已尽数败在少侠剑下，主线到此圆满。妖怪仍会来犯，照样可得历练；高塔、深渊与世界首领，正等着少侠。',
};

/**
 * Progress in the current round. `power` is the number of kills. When it reaches `Round.kills`, the player can call the
 * boss.
 */
const filled = keep('round', () => ({ id: 0, power: 0 }));
/**
 * Returns the progress with which the player enters a round. At least one kill is missing, because the client only
 * enables the boss button after a kill.
 */
const powerIn = (player: Player, { id, kills }: Round): number =>
  filled(player).id === id ? Math.min(filled(player).power, kills - 1) : 0;

/** Seconds until a boss appears after the player has called it. In this time, the heroes stop running. */
const HALT = 0.7;

/** Fight in a round of the main stage. */
class StageBattle extends Battle<'MainRoom'> {
  #reserve = 0;

  constructor(
    player: Player,
    private readonly round: Round,
    /** Whether the player has already won the round. If so, the boss can't be called. */
    private readonly isWaiting: boolean,
  ) {
    const row = rowOf('CopyData', round.id)!;
    const chapter = rowOf('MainChapterData', row.sectionId)?.section.split(' ')[1];
    super(player, 'MainRoom', {
      name: `${chapter} · 第${row.serialNumber}关`,
      roundMap: round.map,
      battleId: round.id,
      mainRoundId: round.id,
      serialNumber: row.serialNumber,
      posId: row.posId ?? 0,
      lastRound: isWaiting,
      bossId: round.boss,
      power: powerIn(player, round),
      bossPower: round.kills,
      powerLimit: round.power,
      totalMonsterNum: round.kills,
    });
    const next = rounds.find(({ id }) => id === row.posId);
    const heroIds = (of: Round | undefined) => (of ? [...of.monsters, of.boss] : []);
    this.begin(this.#spawnWave(), heroIds(round), { next: heroIds(next) });
  }

  // Monsters

  #grown(rates: Record<string, number>): Record<string, number> {
    const former = this.room.props.serialNumber - 1;
    const grown = Object.entries(GROWTH).map(([name, growth]) => [
      name,
      rates[name] * this.round.might * (1 + growth * former),
    ]);
    return { ...rates, ...Object.fromEntries(grown) };
  }

  #spawnSome(count: number): any[] {
    const { monsters, level } = this.round;
    return this.listOf(
      'MonsterSpawn',
      PLACES.slice(0, count).map(([x, y], index) => {
        const id = monsters[below(monsters.length)];
        // No ambush in the first wave, because the heroes start where the ambush would appear.
        const isAmbush = index === PLACES.length - 1 && this.room.props.wave > 1 && AMBUSHERS.includes(id);
        return this.spawn(id, level, MONSTER, isAmbush ? AMBUSH : `${x + below(50)},${y - below(30)}`);
      }),
    );
  }

  #spawnWave(): any[] {
    const first = Math.ceil(WAVE / 2);
    this.#reserve = WAVE - first;
    return this.#spawnSome(first);
  }

  protected override onKill({ isBoss }: { isBoss: boolean }): readonly Goods[] {
    did(this.player, 'kill');
    if (isBoss) return [];
    const times = (this.player.props.expMultiple || 1) * (1 + cardRates(this.player).exp);
    const goods: Goods[] = [
      { id: EXPERIENCE, num: Math.round(times * Math.round(7 * this.round.level ** 1.2)) },
    ];
    for (const { id, from } of finds)
      if (this.round.level >= from && below(100) < DROP_CHANCE) goods.push({ id, num: 1 });
    give(this.player, goods, DROPPED);
    this.checkLevel();
    return goods;
  }

  protected override onKilled({ isBoss }: { isBoss: boolean }): void {
    const { room, monsters } = this;
    if (isBoss) this.#pass();
    if (room.props.isBoss) return;
    room.props.killedMonsterNum++;
    room.props.power = Math.min(room.props.power + 1, room.props.bossPower);
    // If the boss can't be called, there is no progress to save.
    if (!this.isWaiting) Object.assign(filled(this.player), { id: this.round.id, power: room.props.power });
    if (this.#reserve && monsters.size <= REINFORCED_AT) {
      const count = this.#reserve;
      this.#reserve = 0;
      room.client.refreshMonster(this.#spawnSome(count));
    } else if (!monsters.size) {
      room.props.waveNext = room.props.wave + 1;
      room.props.waveFinish = true;
    }
  }

  override nextWave(): void {
    const { props, client } = this.room;
    if (!props.waveFinish || props.isBoss || !this.isPlaying) return;
    props.wave = props.waveNext;
    props.waveNext = props.wave + 1;
    props.waveFinish = false;
    client.refreshMonster(this.#spawnWave());
  }

  // The boss

  override get isAtStake(): boolean {
    return this.isPlaying && this.room.props.isBoss;
  }

  override callBoss(): void {
    const { room, round, isWaiting } = this;
    const { props, client } = room;
    if (isWaiting) this.player.client.onCommonRet(codeOf('round_chapter_passed'));
    if (isWaiting || props.isBoss || !this.isPlaying || props.power < props.bossPower) return;
    props.isBoss = true;
    filled(this.player).power = 0;
    props.timeout = round.timeout;
    props.startSeconds = 0;
    client.onClearMonster();
    room.addOnceTimer(HALT, () => {
      if (!this.isPlaying) return;
      const rates = this.#grown(round.boss >= 3000 ? CHAPTER_BOSS : GUARDIAN);
      const boss = this.spawn(round.boss, round.level + 1, rates, BOSS_PLACE, true);
      client.refreshMonster(this.listOf('MonsterSpawn', [boss]));
    });
  }

  /**
   * If the player leaves during the boss fight, restores the full progress, so that the player can soon call the boss
   * again.
   */
  override abandon(): void {
    if (this.isAtStake) filled(this.player).power = this.round.kills;
  }

  #pass(): void {
    const { room, player, round } = this;
    const { isFirst, items, firstItems } = winRound(player, round);
    this.checkLevel();
    room.props.status = PASSED;
    room.client.onPass(isFirst, items, firstItems);
    sendRounds(player);
  }

  /** Returns the round if the player can call its boss now. */
  get challenged(): Round | undefined {
    const { power, bossPower, isBoss } = this.room.props;
    return this.isPlaying && !this.isWaiting && !isBoss && power >= bossPower ? this.round : undefined;
  }

  override fail(): void {
    const { room } = this;
    if (!room.props.isBoss || !this.isPlaying) return;
    room.props.status = FAILED;
    room.client.onFail();
  }

  protected override onSecond(): void {
    if (this.room.props.isBoss) this.countTime();
  }
}

/** Gives the rewards of a round, and saves the victory. */
export function winRound(player: Player, { id }: Round) {
  const { dropId, firstDropId, posId } = rowOf('CopyData', id)!;
  const isFirst = id > player.props.maxRoundId;
  if (isFirst && !posId) sendMail(personOf(player), FAREWELL);
  const items = spoils(player, dropsOf(dropId));
  const firstItems = isFirst ? spoils(player, dropsOf(firstDropId)) : [];
  if (isFirst) player.props.maxRoundId = id;
  return { isFirst, items, firstItems };
}

/** Returns the round whose boss the player can call now, or undefined. */
export function challengedRound(player: Player): Round | undefined {
  const battle = battleOf(player);
  return battle instanceof StageBattle ? battle.challenged : undefined;
}

/**
 * Starts the next round. If this round belongs to a new chapter, repeats the previous round until the player enters the
 * new chapter.
 */
function openRound(player: Player): void {
  const { maxRoundId, mainChapterId } = player.props;
  const nextId = maxRoundId ? (rowOf('CopyData', maxRoundId)?.posId ?? 0) : rounds[0].id;
  const isOpen = rowOf('CopyData', nextId)?.sectionId === mainChapterId;
  const round = rounds.find(({ id }) => id === (isOpen ? nextId : maxRoundId)) ?? rounds[0];
  enter(player, () => new StageBattle(player, round, !isOpen));
}
homeIs(openRound);

/** Returns the idle income per minute. It grows with the number of the round. */
const incomeAt = (serial = 1) => ({
  moneyPreHour: 36 + 4 * serial,
  ExpPreHour: 27 + 3 * serial,
  moneyPreHour1: 1,
  moneyType: GOLD,
  moneyType1: FAME,
});
export function incomeOf({ props: { maxRoundId } }: Player) {
  const row = rowOf('CopyData', maxRoundId);
  return incomeAt(maxRoundId ? (rowOf('CopyData', row?.posId) ?? row)?.serialNumber : 1);
}

export function sendRounds(player: Player): void {
  const { maxRoundId } = player.props;
  const nextId = maxRoundId ? rowOf('CopyData', maxRoundId)?.posId : rounds[0].id;
  const infos = [maxRoundId, nextId].flatMap(id => {
    const row = rowOf('CopyData', id);
    return row
      ? { id: row.id, sectionId: row.sectionId, dropId: row.dropId ?? 0, ...incomeAt(row.serialNumber) }
      : [];
  });
  player.client.onCopyData(infos);
}

whenJoined(player => {
  const { props } = player;
  props.mainChapterId ||= 1;
  props.upAvatarId ||= props.sex === 2 ? 2 : 1;
  sendRounds(player);
  // Some tests use a client without rooms.
  if (player.world.schema.classOf('MainRoom')) openRound(player);
});

/** Starts a round, and marks all rounds before it as won. */
command('debug_round', (player, roundId) => {
  const index = rounds.findIndex(({ id }) => id === roundId);
  if (index < 0) return false;
  player.props.maxRoundId = rounds[index - 1]?.id ?? 0;
  player.props.mainChapterId = rowOf('CopyData', roundId)!.sectionId;
  sendRounds(player);
  openRound(player);
});

/** Returns 1 if the player has entered the chapter `condParam`, otherwise 0. */
addMeasure(action('chapter'), ({ props }, { condParam }) => Number(props.mainChapterId >= Number(condParam)));
follow('mainChapterId', remeasure);

const LEVEL_TOO_LOW = 509;

answer('Player', {
  enterNewChapter(player) {
    const { maxRoundId, mainChapterId, level } = player.props;
    const next = rowOf('CopyData', rowOf('CopyData', maxRoundId)?.posId)?.sectionId ?? 0;
    if (next <= mainChapterId) return;
    if (level < (rowOf('MainChapterData', next)?.levelLimit ?? 0)) {
      player.client.onCommonRet(LEVEL_TOO_LOW);
      return;
    }
    player.props.mainChapterId = next;
    sendRounds(player);
    openRound(player);
  },
});

answer('Player', {
  /** Returns the player from the city to the main stage. */
  enterLocal(player) {
    if (!battleOf(player)) openRound(player);
  },
});
