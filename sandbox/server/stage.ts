import { AMBUSHERS } from '../content/combat';
import { type Round, rounds } from '../content/stages';
import { deeds } from '../content/tasks/main';
import { atLevel, attributesOf } from './attributes';
import { EXPERIENCE, type Goods, give } from './bag';
import { answer, farewell, follow, greet } from './core/area';
import type { Entity } from './core/Entity';
import { dropsOf } from './items';
import { codeOf, rowOf } from './tables';
import { checkTask, measure } from './tasks/main';

type Player = Entity<'Player'>;

const PLAYING = 2;
const PASSED = 3;
const FAILED = 4;

const BOSS = 3;
/** Seconds until a boss rages. */
const BOSS_RAGE = 45;
const OWN_SIDE = 1;
/** The scene scrolls with the heroes, and the camera leads them. */
const FREE_SCROLLING = 3;

const WAVE = 7;
/** While so many of a wave are left, the second half of it comes. */
const REINFORCED_AT = 2;
/** How the client knows what was won in a battle. */
const IN_BATTLE = 1032;
/** Of a hundred fallen monsters so many leave something. */
const DROP_CHANCE = 12;

/**
 * Where those of a group come from, counted from the middle of the view: some leap onto the road before the heroes,
 * some run in from beyond the edge. The last may fall on them from behind instead.
 */
const PLACES = [
  [270, 1300],
  [310, 1135],
  [450, 1220],
  [560, 1320],
] as const;
const AMBUSH = '-330,1300';
/** In view, so that his entry is seen. */
const BOSS_PLACE = '270,1300';

const BORN_POINTS = JSON.stringify([
  [
    { direction: 0, x: 210, y: 1225 },
    { direction: 0, x: 110, y: 1165 },
  ],
  [{ direction: 1, x: 640, y: 1225 }],
]);

const below = (limit: number) => Math.floor(Math.random() * limit);
const itemInfos = (goods: readonly Goods[]) => goods.map(each => ({ idx: 0, extra: '', ...each }));

const scaled = (props: ReturnType<typeof atLevel>, rates: Record<string, number>) =>
  props.map(({ name, value }) => ({ name, value: Math.round(value * (rates[name] ?? 1)) }));

/** Against what a hero of their level has without any equipment. */
const MONSTER = { baseHp: 0.22, basePa: 3, basePd: 0.4 };
const GUARDIAN = { baseHp: 2.4, basePa: 4.4, basePd: 0.8 };
const CHAPTER_BOSS = { baseHp: 5.4, basePa: 3.3, basePd: 1 };
/** Bosses ask for what heroes wear and forge: so much more with each round. */
const GROWTH = { baseHp: 0.2, basePa: 0.012 };
const SOLDIER = { baseHp: 0.9, basePa: 0.7, basePd: 1 };

interface Monster {
  readonly isBoss: boolean;
}

/** One visit to a round of the main stage. The client fights; the server says who comes, and counts who falls. */
class Battle {
  readonly room: Entity<'MainRoom'>;
  private readonly agent: Entity<'LRoomAgent'>;
  private readonly heroes: { readonly unit: Entity<'Avatar' | 'Soldier'>; readonly rates: object }[] = [];
  private readonly monsters = new Map<number, Monster>();
  private reserve = 0;
  private lastSpawn = 0;
  private level: number;

  constructor(
    readonly player: Player,
    private readonly round: Round,
    /** Won already: the way on leads to the next chapter. */
    private readonly isWaiting: boolean,
  ) {
    const { session, props } = player;
    const row = rowOf('CopyData', round.id)!;
    this.level = props.level;
    const chapter = rowOf('MainChapterData', row.sectionId)?.section.split(' ')[1];
    this.room = session.create('MainRoom', {
      name: `${chapter} · 第${row.serialNumber}关`,
      seed: 1 + below(200_000),
      status: PLAYING,
      roundMap: round.map,
      battleId: round.id,
      mainRoundId: round.id,
      serialNumber: row.serialNumber,
      posId: row.posId ?? 0,
      lastRound: isWaiting,
      bossId: round.boss,
      bossPower: round.kills,
      totalMonsterNum: round.kills,
      wave: 1,
      wavePosType: FREE_SCROLLING,
      bornPoint: BORN_POINTS,
    });
    const { name, sex, job, level } = props;
    this.agent = session.create('LRoomAgent', {
      rid: props.rid,
      name,
      sex,
      job,
      icon: props.icon,
      level,
      side: OWN_SIDE,
      teamSlotId: 1,
    });
    this.agent.client.openScene(this.room.eid);
    const next = rounds.find(({ id }) => id === row.posId);
    const heroIds = (of: Round | undefined) => (of ? [...of.monsters, of.boss] : []);
    this.room.client.onEnterMap(this.spawnWave(), heroIds(round), this.listOf('int', []), heroIds(next));
    this.enterHeroes();
    this.room.addLoopTimer(1, () => this.onSecond());
  }

  private listOf(type: string, rows: readonly unknown[]): any[] {
    const list = this.player.world.schema.newArray(type);
    list.push(...rows);
    return list;
  }

  // Heroes

  private enterHeroes(): void {
    const { session, props } = this.player;
    const { rid: prid, upAvatarId, upSoldierId, name, battlefashionId, battleweaponId } = props;
    const own = { prid, side: OWN_SIDE };
    const avatar = session.create('Avatar', {
      ...own,
      name,
      heroId: rowOf('AvatarData', upAvatarId)?.heroId ?? 1,
      avatarId: upAvatarId,
      fashionId: battlefashionId,
      weaponId: battleweaponId,
      teamSlotId: 1,
      transId: props.battleWarSpiritId,
    });
    this.heroes.push({ unit: avatar, rates: {} });
    const soldier = rowOf('SoldierData', upSoldierId);
    if (soldier) {
      const unit = session.create('Soldier', {
        ...own,
        name: rowOf('HeroData', soldier.heroId)?.name,
        heroId: soldier.heroId,
        soldierId: soldier.id,
        teamSlotId: 2,
      });
      this.heroes.push({ unit, rates: SOLDIER });
    }
    this.sendHeroes();
    for (const { unit } of this.heroes) unit.client.enterScene(this.room.eid);
  }

  sendHeroes(): void {
    const { level } = this.player.props;
    for (const { unit, rates } of this.heroes) {
      const skills = rowOf('HeroData', unit.props.heroId)?.skillList ?? [];
      const slots = skills.map((_, index) => ({ id: index + 1, level: 1 + Math.floor(level / 3) }));
      unit.client.onSynHeroInfo(
        this.listOf('UnitProp', scaled(attributesOf(this.player), rates as Record<string, number>)),
        this.listOf('SkillSlot', slots),
        '[]',
        '[]',
      );
    }
  }

  // Monsters

  private spawn(
    monsterId: number,
    level: number,
    rates: Record<string, number>,
    pos: string,
    isBoss = false,
  ): object {
    const monsterEid = this.player.world.nextEid();
    this.monsters.set(monsterEid, { isBoss });
    return {
      monsterEid,
      id: ++this.lastSpawn,
      monsterId,
      monsterType: isBoss ? BOSS : 0,
      lv: level,
      pos,
      isRelative: true,
      rageCd: isBoss ? BOSS_RAGE : 0,
      props: scaled(atLevel(level), isBoss ? this.grown(rates) : rates),
    };
  }

  private grown(rates: Record<string, number>): Record<string, number> {
    const former = this.room.props.serialNumber - 1;
    const grown = Object.entries(GROWTH).map(([name, growth]) => [
      name,
      rates[name] * this.round.might * (1 + growth * former),
    ]);
    return { ...rates, ...Object.fromEntries(grown) };
  }

  private spawnSome(count: number): any[] {
    const { monsters, level } = this.round;
    return this.listOf(
      'MonsterSpawn',
      PLACES.slice(0, count).map(([x, y], index) => {
        const id = monsters[below(monsters.length)];
        // In the first wave that place is where the heroes land.
        const isAmbush = index === PLACES.length - 1 && this.room.props.wave > 1 && AMBUSHERS.includes(id);
        return this.spawn(id, level, MONSTER, isAmbush ? AMBUSH : `${x + below(50)},${y - below(30)}`);
      }),
    );
  }

  private spawnWave(): any[] {
    const first = Math.ceil(WAVE / 2);
    this.reserve = WAVE - first;
    return this.spawnSome(first);
  }

  kill(eid: number, x: number, y: number): void {
    const { room, player, monsters, round } = this;
    const monster = monsters.get(eid);
    if (!monster || room.props.status !== PLAYING) return;
    monsters.delete(eid);
    checkTask(player, deeds.kill);
    if (monster.isBoss) {
      room.client.onKillMonster(player.props.rid, eid, x, y, []);
      this.pass();
      return;
    }
    const goods: Goods[] = [{ id: EXPERIENCE, num: Math.round(7 * round.level ** 1.2) }];
    if (below(100) < DROP_CHANCE) goods.push({ id: 101, num: 1 });
    give(player, goods);
    this.checkLevel();
    room.client.onKillMonster(player.props.rid, eid, x, y, itemInfos(goods));
    if (room.props.isBoss) return;
    room.props.killedMonsterNum++;
    room.props.power = Math.min(room.props.power + 1, room.props.bossPower);
    if (this.reserve && monsters.size <= REINFORCED_AT) {
      const count = this.reserve;
      this.reserve = 0;
      room.client.refreshMonster(this.spawnSome(count));
    } else if (!monsters.size) {
      room.props.waveNext = room.props.wave + 1;
      room.props.waveFinish = true;
    }
  }

  nextWave(): void {
    const { props, client } = this.room;
    if (!props.waveFinish || props.isBoss || props.status !== PLAYING) return;
    props.wave = props.waveNext;
    props.waveNext = props.wave + 1;
    props.waveFinish = false;
    client.refreshMonster(this.spawnWave());
  }

  // The boss

  callBoss(): void {
    const { room, round, isWaiting } = this;
    const { props, client } = room;
    if (isWaiting) this.player.client.onCommonRet(codeOf('round_chapter_passed'));
    if (isWaiting || props.isBoss || props.status !== PLAYING || props.power < props.bossPower) return;
    props.isBoss = true;
    props.timeout = round.timeout;
    props.startSeconds = 0;
    client.onClearMonster();
    const isLast = round.boss >= 3000;
    const boss = this.spawn(round.boss, round.level + 1, isLast ? CHAPTER_BOSS : GUARDIAN, BOSS_PLACE, true);
    client.refreshMonster(this.listOf('MonsterSpawn', [boss]));
  }

  private pass(): void {
    const { room, player, round } = this;
    const { maxRoundId } = player.props;
    const row = rowOf('CopyData', round.id)!;
    const isFirst = round.id > maxRoundId;
    const items = dropsOf(row.dropId);
    const firstItems = isFirst ? dropsOf(row.firstDropId) : [];
    // A full bag must not keep anybody from going on.
    for (const each of [...items, ...firstItems]) give(player, [each], IN_BATTLE);
    if (isFirst) player.props.maxRoundId = round.id;
    this.checkLevel();
    room.props.status = PASSED;
    room.client.onPass(isFirst, itemInfos(items), itemInfos(firstItems));
    sendRounds(player);
  }

  fail(): void {
    const { room } = this;
    if (!room.props.isBoss || room.props.status !== PLAYING) return;
    room.props.status = FAILED;
    room.client.onFail();
  }

  pause(isPause: boolean): void {
    this.room.props.isPause = isPause;
  }

  private onSecond(): void {
    const { props } = this.room;
    this.checkLevel();
    if (!props.isBoss || props.isPause || props.status !== PLAYING) return;
    props.startSeconds++;
    if (props.startSeconds >= props.timeout) this.fail();
  }

  /** Whoever rises in the middle of a fight is stronger at once. */
  private checkLevel(): void {
    const { level } = this.player.props;
    if (level === this.level) return;
    this.level = level;
    this.agent.props.level = level;
    this.sendHeroes();
  }

  end(): void {
    const { session } = this.player;
    for (const { unit } of this.heroes) session.remove(unit);
    session.remove(this.agent);
    session.remove(this.room);
  }
}

const battles = new Map<Player, Battle>();
follow('ability', player => battles.get(player)?.sendHeroes());

/** The round behind the highest that was won, else that one again, until the player goes on to the next chapter. */
function openRound(player: Player): void {
  const { maxRoundId, mainChapterId } = player.props;
  const nextId = maxRoundId ? (rowOf('CopyData', maxRoundId)?.posId ?? 0) : rounds[0].id;
  const isOpen = rowOf('CopyData', nextId)?.sectionId === mainChapterId;
  const round = rounds.find(({ id }) => id === (isOpen ? nextId : maxRoundId)) ?? rounds[0];
  // The next one stands before the last one goes, so that the screen is never empty.
  const former = battles.get(player);
  battles.set(player, new Battle(player, round, !isOpen));
  former?.end();
}

function sendRounds(player: Player): void {
  const { maxRoundId } = player.props;
  const nextId = maxRoundId ? rowOf('CopyData', maxRoundId)?.posId : rounds[0].id;
  const infos = [maxRoundId, nextId].flatMap(id => {
    const row = rowOf('CopyData', id);
    return row ? { id: row.id, sectionId: row.sectionId, dropId: row.dropId ?? 0 } : [];
  });
  player.client.onCopyData(infos);
}

greet(player => {
  const { props } = player;
  props.mainChapterId ||= 1;
  props.upAvatarId ||= props.sex === 2 ? 2 : 1;
  // The soldier who goes well with the avatar.
  props.upSoldierId ||= props.upAvatarId;
  sendRounds(player);
  // Small clients have no rooms.
  if (player.world.schema.classOf('MainRoom')) openRound(player);
});

farewell(player => battles.delete(player));

const battleOf = ({ session }: Entity): Battle | undefined => session.player && battles.get(session.player);

answer('LRoomAgent', {
  ready() {},
  killMonster: (agent, eid, x, y) => battleOf(agent)?.kill(eid, x, y),
  reqWave: agent => battleOf(agent)?.nextWave(),
  reqBoss: agent => battleOf(agent)?.callBoss(),
  heroDie: agent => battleOf(agent)?.fail(),
  pause: (agent, isPause) => battleOf(agent)?.pause(isPause),
  quit: ({ session }) => session.player && openRound(session.player),
  giveUp: ({ session }) => session.player && openRound(session.player),
});

measure(deeds.chapter, ({ props }) => props.mainChapterId);
follow('mainChapterId', player => checkTask(player));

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
  /** Nobody else is here to help. */
  reqSeekHelp(player) {
    player.client.onSeekHelp(codeOf('common_no_helper'), 0);
  },
  reqSeekHelpGiveHand(player) {
    player.client.onSeekHelpGiveHand(codeOf('common_no_helper'), 0);
  },
});

// The city

const visits = new Map<Player, Entity<'LocalCity'>>();

function leaveCity(player: Player): void {
  const city = visits.get(player);
  if (city) player.session.remove(city);
  visits.delete(player);
}

answer('Player', {
  enterCity(player, cityId) {
    if (!rowOf('CitySceneData', cityId) || visits.has(player)) return;
    visits.set(player, player.session.create('LocalCity', { cityId }));
    battles.get(player)?.end();
    battles.delete(player);
  },
  /** From the city back to the main stage. */
  enterLocal(player) {
    if (battles.has(player)) return;
    openRound(player);
    leaveCity(player);
  },
});

farewell(player => visits.delete(player));
