/*
 * Keeps one `TitleInfo` for each row of the title table and lets the server decide about its
 * state. Requests are checked here first, and the answers then write status, time and wearing into
 * these objects, which raise the events that views listen to. While the full list is loading,
 * `isInitFinished` is false and mutes these events. Active titles are summed up into attributes
 * for the heroes.
 */
import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import type { RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import type { titleCalls } from './calls';
import { TitleInfo } from './TitleInfo';

/** Code of the red point on the button that activates a title. */
export const CAN_ACTIVATE = 30_201;

type TitleState = Struct<'TitleInfo'>;

/** Titles of the player. All active titles give attributes. The player can wear one of them. */
export class TitleCon extends GrowthCom implements Handles<typeof titleCalls> {
  static in: TitleCon | undefined;

  protected override readonly funcId = Feature.TITLES;
  protected override readonly redChecks: readonly RedCheck[] = [
    [CAN_ACTIVATE, id => this.checkCanActivateById(id)],
  ];
  readonly #totalAtt = new GivenAtts<{ atts: Prop[] }>(this, { atts: 'Tit_{0}' });
  protected override readonly given = [this.#totalAtt];

  readonly #infos = Data.getData('TitleData').map(row => new TitleInfo(row));
  readonly #byId = new Map(this.#infos.map(info => [info.id, info]));
  /**
   * If several titles name the same item, the map keeps the last of them. Titles without an item
   * are stored under 0.
   */
  readonly #byItem = new Map(this.#infos.map(info => [info.activationItem, info]));
  /**
   * `TitleInfo` reads this flag before it raises an event.
   */
  #isInitFinished = false;

  /** True once the titles have been loaded. */
  get isInitFinished(): boolean {
    return this.#isInitFinished;
  }

  getTitleInfoById(id: number): TitleInfo | undefined {
    return this.#byId.get(id);
  }
  getInfoByItemId(itemId: number): TitleInfo | undefined {
    return this.#byItem.get(itemId);
  }

  /** Titles in this order: those that can be activated, the worn one, other active ones, the rest. */
  get titleInfoArr(): TitleInfo[] {
    // Status 2 means that a title can be activated, 1 that it is active and 0 that it is locked,
    // so the negated value puts 2 first. With title 5 locked, 3 worn and 8 ready for activation,
    // the result is 8, 3, 5. Equal titles are ordered by ID.
    const order = inOrder<TitleInfo>(
      ({ status }) => -status,
      ({ isWear }) => (isWear ? 0 : 1),
      ({ id }) => id,
    );
    return this.#infos.toSorted(order);
  }

  get #active(): TitleInfo[] {
    // Filtered at each read, so the totals below follow a change of status without a cache to
    // clear.
    return this.#infos.filter(({ isActive }) => isActive);
  }
  get titleTotalProp(): Prop[] {
    return mergeAtts(...this.#active.map(({ getAtts }) => getAtts));
  }
  get titleTotalAblity(): number {
    return this.#active.reduce((sum, { ability }) => sum + ability, 0);
  }
  get titleActiveNum(): number {
    return this.#active.length;
  }

  checkCanActivateById(id: number): boolean {
    // This check can change data: `isCanActive` moves a locked title to status 2 if its item is in
    // the bag, and this raises `titleChanged` once the titles are loaded.
    return !!this.getTitleInfoById(id)?.isCanActive;
  }

  // Requests

  /** Unused in this project, but kept for extensions. */
  getTitleList(): void {
    this.owner.hall.getTitleList();
  }

  activateTitle(id: number): void {
    const info = this.isOpen() && this.getTitleInfoById(id);
    // Stops for a closed feature, an unknown ID or a refusal. The status stays as it is until
    // `onActivateTitle` brings the new one.
    if (!info || refuses([!info.isCanActive, 'title_activated_item_not_enough'])) return;
    this.owner.hall.activateTitle(id);
  }

  useTitle(id: number): void {
    const info = this.isOpen() && this.getTitleInfoById(id);
    if (!info || refuses([!info.isActive, 'title_inactivated_for_wear'])) return;
    this.owner.hall.useTitle(id);
  }

  // Answers

  onGetTitleList(titles: readonly TitleState[]): void {
    // Mutes the events of the single titles. Listeners get one `titlesKnown` at the end instead of
    // several events per title, and find all titles up to date by then.
    this.#isInitFinished = false;
    for (const title of titles) this.#apply(title);
    this.refreshAllHero();
    const { titleId } = this.owner;
    // Must run before the flag is set again, so that the worn title is also marked without an
    // event of its own.
    if (titleId) this.set_wearId(titleId, 0);
    this.#isInitFinished = true;
    App.dispatch(Events.titlesKnown);
    this.triggerRedTip();
  }

  onActivateTitle(title: TitleState): void {
    // An ID without a table row changed nothing, so attributes and red points can stay.
    if (!this.#apply(title)) return;
    this.updateTitle();
    this.triggerRedTip();
  }

  #apply({ titleId, status, activeTime }: TitleState): boolean {
    const info = this.getTitleInfoById(titleId);
    info?.set_status(status);
    info?.set_activeTime(activeTime);
    return !!info;
  }

  /** Called when the player has changed the worn title. */
  set_wearId(id: number, previous: number): void {
    this.getTitleInfoById(id)?.set_isWear(true);
    // With equal IDs, this step would take off the title that was put on in the line before.
    if (previous !== id) this.getTitleInfoById(previous)?.set_isWear(false);
    SceneManager.in.updatePlayerTitle();
  }

  // Hero attributes

  override onPropsAdd(): void {
    this.#totalAtt.keep(this.#atts);
  }

  updateTitle(): void {
    this.#totalAtt.replace(this.#atts);
  }

  get #atts(): { atts: Prop[] } | undefined {
    // While the feature is closed, no attributes are handed over, even if titles are active.
    return this.isOpen(false) ? { atts: this.titleTotalProp } : undefined;
  }
}

classes.register('com.TitleCon', TitleCon);
