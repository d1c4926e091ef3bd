import type { Props, Struct } from '#platform/core/remote/calls';
import { powerOf, totalOf } from '../../content/attributes';
import { type atLevel, attributesOf } from '../attributes';
import type { Thing, Viewers } from '../core/Audience';
import { follow } from '../core/area';
import type { Entity } from '../core/Entity';
import { rowOf } from '../tables';

type Player = Entity<'Player'>;
/** Owner of heroes: a real or simulated player. */
export interface Leader extends Pick<Player, 'props' | 'world' | 'character'> {
  /** Level that defines the stoic's look. By default, the look that the player has selected. */
  readonly stoicImage?: number;
}
type Kind = 'Avatar' | 'Soldier' | 'Pet' | 'Peri' | 'Stoic' | 'Spirit';
type Rates = Readonly<Record<string, number>>;

export const scaled = (props: ReturnType<typeof atLevel>, rates: Rates) =>
  props.map(({ name, value }) => ({ name, value: name in rates ? Math.round(value * rates[name]) : value }));

/**
 * Returns the attributes of the soldier: less attack and more health than the player's hero, with the same total power.
 */
function asSoldier(own: ReturnType<typeof attributesOf>): typeof own {
  const weaker = scaled(own, { basePa: 0.7 });
  const [power, needed] = [powerOf(weaker), powerOf(own)];
  const [health] = weaker.filter(({ name }) => name === 'baseHp');
  if (!health) return weaker;
  const each = (powerOf([...weaker, { name: 'baseHp', value: 1000 }]) - power) / 1000;
  return scaled(weaker, { baseHp: 1 + Math.ceil((needed - power) / each) / health.value });
}

type Looks = { [K in Kind]: (player: Props<'Player'>) => Partial<Props<K>> & { heroId?: number } };

const rankOf = (level: number) => Math.min(10, 1 + Math.floor(level / 10));

/**
 * Returns a copy of the player with other companions, for example those of a saved line-up: `withChoices(player, {
 * upPetId: 3 })`.
 */
export function withChoices(
  { props, world, character }: Leader,
  choices: Partial<Props<'Player'>>,
  stoicImage?: number,
): Leader {
  return { props: Object.setPrototypeOf({ ...choices }, props), world, character, stoicImage };
}

/** Factor for the health in fights between players. Without it, such a fight would end after a few hits. */
export const TOUGH: Rates = { baseHp: 5 };

/**
 * Properties of each team member, which follow from the player's properties. A member without a `heroId` doesn't
 * appear.
 */
const MEMBERS: Looks = {
  Avatar: ({ name, upAvatarId, battlefashionId, battleweaponId, battleWarSpiritId }) => ({
    name,
    heroId: rowOf('AvatarData', upAvatarId)?.heroId ?? 1,
    avatarId: upAvatarId,
    fashionId: battlefashionId,
    weaponId: battleweaponId,
    transId: battleWarSpiritId,
    teamSlotId: 1,
  }),
  Soldier({ upSoldierId }) {
    const heroId = rowOf('SoldierData', upSoldierId)?.heroId;
    return { name: rowOf('HeroData', heroId)?.name, heroId, soldierId: upSoldierId, teamSlotId: 2 };
  },
  Pet: ({ upPetId, level }) => ({
    heroId: rowOf('PetData', upPetId)?.heroId,
    petId: upPetId,
    basicLv: rankOf(level),
  }),
  Peri: ({ upPeriId, level }) => ({
    heroId: rowOf('SpiritData', upPeriId)?.heroId,
    periId: upPeriId,
    basicLv: rankOf(level),
    basicCd: 1,
    basicAppear: 1,
  }),
  Stoic: ({ upStoicId, level }) => ({
    heroId: rowOf('ArmorGuiseData', upStoicId)?.heroId,
    stoicId: upStoicId,
    btLevel: rankOf(level),
  }),
  Spirit: ({ battleSpiritId, battleSpiritFashionId }) => ({
    heroId: rowOf('SoulTreasureData', battleSpiritId)?.heroId,
    spiritId: battleSpiritId,
    fashionId: battleSpiritFashionId,
  }),
};

/** Player properties that define the team members. If one of them changes during a fight, the members are updated. */
const CHOICES = [
  'upAvatarId',
  'upSoldierId',
  'upPetId',
  'upPeriId',
  'upStoicId',
  'battleSpiritId',
  'battleSpiritFashionId',
  'battlefashionId',
  'battleweaponId',
  'battleWarSpiritId',
] as const;

/**
 * Functions that return the skill levels, by kind of team member. Without a function, the skill levels depend on the
 * player's level.
 */
const skillLevels = new Map<Kind, (player: Leader) => number | readonly number[]>();
/**
 * Sets the function that returns the skill levels for one kind of team member: one level for all skills, or a list with
 * one level for each skill. Level 0 means that the skill is locked.
 */
export function setSkillLevels(kind: Kind, skillLevel: (player: Leader) => number | readonly number[]): void {
  skillLevels.set(kind, skillLevel);
}

type Visit = (player: Player) => void;
const renewals: Visit[] = [];

/** Registers a function that is called when the player's team members or their looks have changed. */
export function whenRenewed(visit: Visit): void {
  renewals.push(visit);
  for (const choice of CHOICES) follow(choice, visit);
}

const memberProps: [kind: Kind, propsOf: (player: Leader) => object][] = [];

/**
 * Adds properties to a kind of team member, such as a halo. Call `renewFighters` when these properties have changed.
 */
export function addMemberProps<K extends Kind>(
  kind: K,
  propsOf: (player: Leader) => Partial<Props<K>>,
): void {
  memberProps.push([kind, propsOf]);
}
export function memberPropsOf<K extends Kind>(kind: K, player: Leader): Partial<Props<K>> {
  return Object.assign({}, ...memberProps.map(([of, propsOf]) => of === kind && propsOf(player)));
}
export function renewFighters(player: Player): void {
  for (const renew of renewals) renew(player);
}

/** Returns the figures of the players' team members, so that clients can load them before the fight. */
export function figuresOf(leaders: readonly Leader[]): readonly Struct<'PlayerRes'>[] {
  const figures = leaders.map(leader => {
    const looksOf = <K extends Kind>(kind: K): Partial<Props<K>> => ({
      ...MEMBERS[kind](leader.props),
      ...memberPropsOf(kind, leader),
    });
    const { avatarId, fashionId, weaponId, transId, transFashionId } = looksOf('Avatar');
    const { soldierId, fashionId: soldierFashionId } = looksOf('Soldier');
    const { spiritId, fashionId: spiritFashionId } = looksOf('Spirit');
    return {
      ...{ avatarId, fashionId, weaponId, transId, transFashionId },
      ...{ soldierId, soldierFashionId, spiritId, spiritFashionId },
      petId: looksOf('Pet').petId,
      periId: looksOf('Peri').periId,
      stoicId: looksOf('Stoic').stoicId,
    };
  });
  return Object.assign(leaders[0].world.schema.newArray('PlayerRes'), figures);
}

/** Pairs of the ID and the level of a buff or skill. Buffs and skills with level 0 are left out. */
type Levels = readonly (readonly [id: number, level: number])[];
type Gift = (player: Leader) => Levels;

/** Buffs for each kind of team member. The table "BuffDataNew" defines when a buff starts. */
const buffsByKind: [kind: Kind, buffs: Gift][] = [];
export function addBuffs(kind: Kind, buffs: Gift): void {
  buffsByKind.push([kind, buffs]);
}
/** Additional skills for each kind of member, such as those of a transformation. */
const skillsByKind: [kind: Kind, skills: Gift][] = [];
export function addSkills(kind: Kind, skills: Gift): void {
  skillsByKind.push([kind, skills]);
}

/** Members that can take damage. */
const HEROES = ['Avatar', 'Soldier'] as const;

/** Heroes and companions of a player in a room. */
export class Team {
  readonly #members = new Map<Kind, Thing<'Role'>>();
  readonly #fullHealth = new Map<Kind, number>();
  /**
   * Remaining health of the last removed member of each kind, from 0 to 1. The next member of this kind starts with the
   * same share.
   */
  readonly #shares = new Map<Kind, number>();

  constructor(
    readonly leader: Leader,
    private readonly viewers: Viewers,
    private readonly roomEid: number,
    private readonly own: { readonly prid: number; readonly side: number },
    /** Factors for the attributes of all members. */
    private readonly rates: Rates = {},
    /** Whether the server tracks the members' health. If so, they start with full health. */
    private readonly keepsHealth = false,
  ) {
    this.renew();
  }

  get eids(): number[] {
    return Array.from(this.#members.values(), ({ eid }) => eid);
  }

  has(eid: number): boolean {
    return this.eids.includes(eid);
  }

  /** Applies damage to a living member. A negative amount heals. */
  hurt(eid: number, amount: number): void {
    for (const [kind, { eid: own, props }] of this.#members) {
      if (own === eid && props.hp > 0) {
        props.hp = Math.max(0, Math.min(props.hp - amount, this.#fullHealth.get(kind)!));
      }
    }
  }

  /** Returns the entity IDs of the living heroes. Companions aren't included. */
  get standing(): number[] {
    return HEROES.flatMap(kind => {
      const hero = this.#members.get(kind);
      return hero && hero.props.hp > 0 ? hero.eid : [];
    });
  }

  get isFallen(): boolean {
    return !this.standing.length;
  }

  get attack(): number {
    return totalOf('pa', this.#attributesOf('Avatar'));
  }
  get defence(): number {
    return totalOf('pd', this.#attributesOf('Avatar'));
  }

  /** Whether a living hero has less than its full health. */
  get isHurt(): boolean {
    return HEROES.some(kind => {
      const { hp = 0 } = this.#members.get(kind)?.props ?? {};
      return hp > 0 && hp < this.#fullHealth.get(kind)!;
    });
  }

  revive(): void {
    this.#shares.clear();
    for (const [kind, { props }] of this.#members) props.hp = this.#fullHealth.get(kind)!;
    const isStale = [...this.#members].some(
      ([kind, { props }]) => this.#looksOf(kind).heroId !== props.heroId,
    );
    if (isStale) this.renew();
  }

  place(x: number, y: number, isRight = true): void {
    for (const [kind, { client }] of this.#members) {
      if (kind === 'Avatar') client.onLocation(x, y, 0, isRight);
      if (kind === 'Soldier') client.onLocation(x + (isRight ? -70 : 70), y - 50, 0, isRight);
    }
  }

  /**
   * Updates the members after a change of the player's properties. A new member starts at the position and with the
   * health percentage of the one that it replaces. A dead member is only replaced when it revives.
   */
  renew(): void {
    for (const kind of Object.keys(MEMBERS) as Kind[]) {
      const looks = this.#looksOf(kind);
      const member = this.#members.get(kind);
      if (this.keepsHealth && member?.props.hp === 0) continue;
      if (member && looks.heroId === member.props.heroId) {
        Object.assign(member.props, looks);
        // Sends the member's attributes, skills and buffs again, because they can depend on the changed properties.
        this.#tell(kind, member);
      } else {
        if (member) this.#dismiss(kind, member);
        if (looks.heroId) this.#enter(kind, looks);
        if (member) this.viewers.remove(member);
      }
    }
  }

  #dismiss(kind: Kind, member: Thing<'Role'>): void {
    if (this.keepsHealth) this.#shares.set(kind, member.props.hp / this.#fullHealth.get(kind)!);
    member.client.leaveScene();
    this.#members.delete(kind);
  }

  #looksOf(kind: Kind): ReturnType<Looks[Kind]> {
    const looks = MEMBERS[kind](this.leader.props);
    if (!looks.heroId) return looks;
    Object.assign(looks, memberPropsOf(kind, this.leader));
    // For pets and peris, the skill level is the property `basicLv`.
    const level = skillLevels.get(kind)?.(this.leader);
    return 'basicLv' in looks && level ? Object.assign(looks, { basicLv: level }) : looks;
  }

  #enter(kind: Kind, looks: object): void {
    const full = this.keepsHealth ? this.#healthOf(kind) : 0;
    const hp = Math.ceil(full * (this.#shares.get(kind) ?? 1));
    const member = this.viewers.create(kind, { ...this.own, ...looks, ...(hp && { hp }) });
    this.#members.set(kind, member);
    this.#tell(kind, member);
    member.client.enterScene(this.roomEid);
  }

  /** Sends the current attributes of all members. */
  strengthen(): void {
    for (const [kind, member] of this.#members) this.#tell(kind, member);
  }

  #attributesOf(kind: Kind) {
    const own = attributesOf(this.leader);
    return scaled(kind === 'Soldier' ? asSoldier(own) : own, this.rates);
  }

  #giftsOf(gifts: typeof buffsByKind, kind: Kind): Levels {
    return gifts.flatMap(([of, giftsOf]) => (of === kind ? giftsOf(this.leader) : []));
  }

  /** Returns the full health of a member, including the health from buffs. */
  #healthOf(kind: Kind): number {
    const added = this.#giftsOf(buffsByKind, kind).flatMap(([id, level]) =>
      (rowOf('BuffDataNew', id)?.added ?? []).flatMap(({ attribute, value = [] }) => {
        const own = value[Math.min(level, value.length) - 1];
        return attribute && own ? { name: attribute, value: own } : [];
      }),
    );
    return totalOf('maxHp', [...this.#attributesOf(kind), ...added]);
  }

  #tell(kind: Kind, { client, props }: Thing<'Role'>): void {
    const { schema } = this.leader.world;
    const { level } = this.leader.props;
    const attributes = schema.newArray('UnitProp');
    const own = this.#attributesOf(kind);
    attributes.push(...own);
    if (this.keepsHealth) this.#fullHealth.set(kind, this.#healthOf(kind));
    const slots = schema.newArray('SkillSlot');
    const skills = rowOf('HeroData', props.heroId)?.skillList ?? [];
    const levels = skillLevels.get(kind)?.(this.leader) || 1 + Math.floor(level / 3);
    const levelOf = (index: number) => (typeof levels === 'number' ? levels : (levels[index] ?? 0));
    const known = skills.map((_, index) => ({ id: index + 1, level: levelOf(index) }));
    slots.push(...known.filter(slot => slot.level > 0));
    const given = (gifts: typeof buffsByKind) => {
      return JSON.stringify(
        this.#giftsOf(gifts, kind).flatMap(([id, lv]) =>
          lv ? { _id_: id, srcList: { own: { level: lv } } } : [],
        ),
      );
    };
    client.onSynHeroInfo(attributes, slots, given(skillsByKind), given(buffsByKind));
  }

  end(): void {
    for (const member of this.#members.values()) this.viewers.remove(member);
    this.#members.clear();
  }
}
