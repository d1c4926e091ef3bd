/*
 * Describes one poster, with its fragments and the bonuses for activating several of them. The
 * objects are built once from a table row, and progress is stored only in the fragments. Counts,
 * reached bonuses and their styles are worked out on each read, so an activation needs no further
 * update here.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes, use } from '#platform/core/classes';
import { styled } from '#ui/widgets/attributes/styled';
import { SuitFragmentInfo } from './SuitFragmentInfo';

// Style IDs for the attributes of a bonus
const REACHED = 36;
const AHEAD = 39;

/** Poster with its fragments. */
export class PosterSuitInfo {
  readonly suitId: number;
  readonly name: string;
  readonly icon: string;
  readonly parts: readonly SuitPartInfo[];
  readonly datas: readonly SuitFragmentInfo[];
  readonly map: ReadonlyMap<number, SuitFragmentInfo>;

  constructor({ id, name, icon, part = [], datas = [] }: Loaded<'SuitData'>) {
    this.suitId = id;
    this.name = name;
    this.icon = `suit_${icon}`;
    // The parts receive this poster before `datas` is set, so their constructor must not read
    // `isReached` or the counts.
    this.parts = part.map(({ num, attId }, index) => new SuitPartInfo(this, index + 1, num, attId));
    // A fragment's ID is its position in the row, from 1, which is also what the server sends.
    // Reordering the rows would therefore assign the player's progress to other fragments.
    this.datas = datas.map((row, index) => new SuitFragmentInfo(id, index + 1, row));
    this.map = new Map(this.datas.map(fragment => [fragment.id, fragment]));
  }

  get totalFragments(): number {
    return this.datas.length;
  }
  get activeFragments(): number {
    return this.datas.filter(({ status }) => status === SuitFragmentInfo.ACTIVATED).length;
  }
  /**
   * Also true for a poster without fragments, as 0 equals 0.
   */
  isAllActivated(): boolean {
    return this.activeFragments === this.totalFragments;
  }
  getFragment(id: number): SuitFragmentInfo | undefined {
    return this.map.get(id);
  }
  /**
   * Only adds activations: fragments that aren't listed keep their state, and unknown IDs are
   * skipped.
   */
  setStruct(fragmentIds: readonly number[]): void {
    for (const id of fragmentIds) this.map.get(id)?.activate();
  }
  /**
   * Stops at the first fragment that can be activated. If `PosterSuit` isn't available, the result
   * is false.
   */
  checkRedPoint(): boolean {
    return this.datas.some(({ id }) => use('PosterSuit')?.canActiveFragment(this.suitId, id));
  }
}

/** Bonus for activating a certain number of a poster's fragments. */
export class SuitPartInfo {
  readonly props: Prop[];
  /** Unused in this project, but kept for extensions. */
  readonly ability: number;

  constructor(
    readonly posterInfo: PosterSuitInfo,
    readonly id: number,
    readonly num: number,
    readonly attId: number,
  ) {
    this.props = PropUtils.getPropsByRandomAttId(attId);
    this.ability = AbilityUtils.calculateAttListAbility(this.props);
  }

  /**
   * A bonus with `num` 3 is not reached with 2 active fragments, but is with 3 or more.
   */
  get isReached(): boolean {
    return this.num <= this.posterInfo.activeFragments;
  }
  get showProps(): object[] {
    return styled(this.props, this.isReached ? REACHED : AHEAD);
  }
}

classes.register('com.PosterSuitInfo', PosterSuitInfo);
classes.register('com.SuitPartInfo', SuitPartInfo);
