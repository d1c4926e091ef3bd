/*
 * Shows the recommendations for the selected tab, together with a bar for the player's progress.
 * `update` picks the tab from the parameters, and both it and a change of tab lead to `#showPage`,
 * which fetches updated recommendations. Events about experience, level or power redraw only the
 * bar, so the stars in the list stay as they were until the page is shown again.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { UISound } from '#ui/UISound';
import type { StrongViewSkin } from './skins';

/** Page type for advice on gaining experience. */
const LEVELS = 2;

type Params = number | string | { readonly extra?: readonly (number | string)[] };

export interface StrongView extends PartsOf<typeof StrongViewSkin> {}

/** Window that recommends features with which the player can gain power or experience. */
export class StrongView extends PanelView<Params> {
  static override skin = 'StrongViewSkin';
  override commands = [Events.expChanged, Events.levelChanged, Events.powerChanged];

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.tabBar.collection?.refresh();
    // Reads the selected tab at each call, so one function serves both kinds of page.
    this.bar.labelFunction = value =>
      Msg.getPHE(
        this.#isOfLevels ? 'strong_exp_msg' : 'strong_ability_msg',
        CurrencyConstD.formatMoney(value),
        CurrencyConstD.formatMoney(this.#recommended),
      );
    this.onProperty(this.tabBar, 'selectedIndex', this.#showPage);
  }

  override update(): void {
    const { params } = this;
    const tab = typeof params === 'object' ? params.extra?.[0] : params;
    // A missing or unreadable tab gives NaN and so the first tab; the text `1` gives the second.
    this.tabBar.selectedIndex = Number.parseInt(String(tab), 10) || 0;
    this.#showPage();
  }

  override command(): void {
    this.#showProgress();
  }

  get #pageType(): number {
    return this.tabBar.selectedItem?.strongType ?? 0;
  }

  #showPage(): void {
    this.panelBottomView.titleIndex = Math.max(0, this.tabBar.selectedIndex);
    // A scroll still in motion could move the list away from the top again.
    this.scroller.stopScroll();
    this.strongList.scrollV = 0;
    const advice = Player.in?.playerStrong;
    const entries = advice?.getStrongsByType(this.#pageType) ?? [];
    // Must come before the list is filled, because a row reads `openSourceId` when it is updated.
    advice?.calOpenSourceId(entries);
    this.strongList.collection = entries;
    this.#showProgress();
  }

  get #isOfLevels(): boolean {
    return this.#pageType === LEVELS;
  }
  /**
   * Maximum of the progress bar: the experience for the next level on the experience page, otherwise the
   * recommended power.
   */
  get #recommended(): number {
    const { exp = 0, la = 0 } = Data.getItem('LeaderLevelData', Player.in?.level ?? 0) ?? {};
    return this.#isOfLevels ? exp : la;
  }

  #showProgress(): void {
    const { exp = 0, clientAbility = 0 } = Player.in ?? {};
    this.bar.minimum = 0;
    // Grows with the player's power: 1200 against a recommended 1000 gives a maximum of 1200, so
    // the bar is full.
    this.bar.maximum = this.#isOfLevels ? this.#recommended : Math.max(clientAbility, this.#recommended);
    this.bar.value = this.#isOfLevels ? exp : clientAbility;
  }

  protected override removeUI(): void {
    this.bar.labelFunction = undefined;
  }
}

classes.register('StrongView', StrongView);
