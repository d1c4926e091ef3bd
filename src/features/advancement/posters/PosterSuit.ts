/*
 * Holds the state of all posters and turns activated fragments into attributes. `onCreate` builds
 * the posters from the table, and `onLoadPosterSuit` then marks the fragments that the server
 * reports as active. A request is checked here first, but a fragment only becomes active when
 * `onActiveFragment` brings a reply that isn't a refusal. That reply updates the fragment, tells
 * the views through `fragmentWon` and replaces the attributes concerned, whereas `onPropsAdd` goes
 * through everything that is active.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import { UI } from '#ui/UI';
import type { posterCalls } from './calls';
import { PosterSuitInfo } from './PosterSuitInfo';
import { SuitFragmentInfo } from './SuitFragmentInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * Both IDs are needed to identify a fragment, since fragment IDs start again at 1 in each
     * poster.
     */
    [Events.fragmentWon]: { suitId: number; fragId: number };
  }
}

const POSTERS = 10_012;
/** Red point of a fragment that can be activated. */
export const FRAGMENT_RED = 30_403;
const NO_ITEM = 'poster_suit_active_no_item';
const NO_COMPANION = 'poster_suit_active_no_condition';
// First and last `activityType` of the fragments that have an activation condition.
const FIRST_KIND = 1;
const LAST_KIND = 6;

/** Posters that consist of fragments. Each fragment gives attributes, and several together give a bonus. */
export class PosterSuit extends GrowthCom implements Handles<typeof posterCalls> {
  static in: PosterSuit | undefined;

  protected override readonly funcId = POSTERS;
  protected override readonly redChecks: readonly RedCheck[] = [
    [FRAGMENT_RED, (suitId, fragmentId) => this.checkSuitPatchRedPoint(suitId, fragmentId)],
  ];
  readonly #fragmentAtts = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Pst_id_{0}_fId_{1}_{2}' });
  /**
   * The pattern differs from that of the fragments, so that the bonus for 3 fragments and fragment
   * 3 of the same poster have different keys.
   */
  readonly #partAtts = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Pst_id_{0}_n_{1}_{2}' });
  protected override readonly given = [this.#fragmentAtts, this.#partAtts];

  readonly suitMap = new Map<number, PosterSuitInfo>();

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('SuitData')) this.suitMap.set(row.id, new PosterSuitInfo(row));
  }

  get suitList(): PosterSuitInfo[] {
    // The spread makes a new array, so sorting leaves the order of the map alone.
    return [...this.suitMap.values()].sort((a, b) => a.suitId - b.suitId);
  }
  checkSuitPatchRedPoint(suitId: number, fragmentId: number): boolean {
    return this.isOpen(false) && this.canActiveFragment(suitId, fragmentId);
  }

  /**
   * Tells whether a fragment can be activated now, and with `showMsg` also shows why not. Unknown
   * IDs are refused first. An `activityType` outside 1 to 6, such as 0 or 7, means that there is
   * nothing to fulfil, while the others need the status `CAN_ACTIVATE`.
   */
  canActiveFragment(suitId: number, fragmentId: number, showMsg = false): boolean {
    const suit = this.suitMap.get(suitId);
    const fragment = suit?.getFragment(fragmentId);
    const refuse = (msgId: string) => {
      if (showMsg) Prompt.msgId(msgId);
      return false;
    };
    if (!suit) return refuse('poster_suit_id_err');
    if (!fragment) return refuse('poster_suit_frag_id_err');
    // `status` is a getter that looks up the item or companion on each read, so it is read once
    // and both comparisons use the same value.
    const { status, activityType, isOfItems } = fragment;
    // This must come before the check for fragments without a condition, which would otherwise be
    // offered again after their activation. No message is shown here, even with `showMsg`.
    if (status === SuitFragmentInfo.ACTIVATED) return false;
    const hasNoCondition = activityType < FIRST_KIND || activityType > LAST_KIND;
    if (hasNoCondition || status === SuitFragmentInfo.CAN_ACTIVATE) return true;
    return refuse(isOfItems ? NO_ITEM : NO_COMPANION);
  }

  reqActiveFragment(suitId: number, fragmentId: number): void {
    if (this.isOpen() && this.canActiveFragment(suitId, fragmentId, true))
      this.owner.hall.reqActiveFragment(suitId, fragmentId);
  }

  onLoadPosterSuit(suits: readonly Struct<'PosterSuit'>[]): void {
    for (const { suitId, fragInfo } of suits) this.suitMap.get(suitId)?.setStruct(fragInfo);
    // Runs after the loop, so that it finds the fragments of every listed poster already marked.
    this.refreshAllHero();
  }

  onActiveFragment(ret: number, suitId: number, fragId: number): void {
    if (isRefused(ret)) return;
    UI.in.closeUI('SuitFragmentTipsView');
    const suit = this.suitMap.get(suitId);
    const fragment = suit?.getFragment(fragId);
    if (!suit || !fragment) return;
    // Must come before the event and the bonuses, because both depend on the new status. If a
    // bonus needs 4 fragments and 3 were active, only this call makes `isReached` true.
    fragment.activate();
    App.dispatch(Events.fragmentWon, { suitId, fragId });
    // The views have heard of the fragment by now. Only the attributes depend on whether the
    // feature is open.
    if (!this.isOpen(false)) return;
    this.#fragmentAtts.replace({ atts: fragment.props }, suitId, fragId);
    // Goes through all bonuses reached so far, not just the newest. At least one fragment is
    // active here, so a bonus for 0 fragments needs no extra check.
    for (const { num, props, isReached } of suit.parts)
      if (isReached) this.#partAtts.replace({ atts: props }, suitId, num);
  }

  override onPropsAdd(): void {
    if (!this.isOpen(false)) return;
    for (const { suitId, datas, parts, activeFragments } of this.suitList) {
      for (const { id, status, props } of datas)
        if (status === SuitFragmentInfo.ACTIVATED) this.#fragmentAtts.keep({ atts: props }, suitId, id);
      // A bonus for 0 fragments isn't given before the first fragment is activated.
      for (const { num, props, isReached } of parts)
        if (activeFragments && isReached) this.#partAtts.keep({ atts: props }, suitId, num);
    }
  }
}

classes.register('com.PosterSuit', PosterSuit);
