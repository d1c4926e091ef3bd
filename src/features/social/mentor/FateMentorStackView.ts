/*
 * Switches between the three pages for mentorship. The tab bar and the `TabSwitch` each hold an
 * index: a tap changes the bar, whose listener passes the index on, while `#choose` sets both from
 * code. Adding the UI also requests the lists of invitations, which arrive later and are announced
 * by an event.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { TabSwitch } from '#ui/TabSwitch';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { FateCon } from '../marriage/FateCon';
import { FateMentorApprenticeView } from './apprentices';
import { FateMentorInviterView } from './invitations';
import { FateMentorMasterView } from './master';
import type { FateMentorStackViewSkin } from './skins';

/** ID of the shop for masters and apprentices. */
const SHOP = 3004;
/** Index of the tab with invitations. */
const REQUESTS = 2;
/**
 * The order is that of the tabs. `REQUESTS` and the index in the window's parameter count on it.
 */
const pages = [FateMentorMasterView, FateMentorApprenticeView, FateMentorInviterView];

export interface FateMentorStackView extends PartsOf<typeof FateMentorStackViewSkin> {}

/** Page for mentorship. Has tabs for the player's master, the player's apprentices, and invitations. */
export class FateMentorStackView extends StackViewBase {
  static override skin = 'FateMentorStackViewSkin';
  override commands = [Events.apprenticeWanted];
  #switch!: TabSwitch;

  protected override initUI(): void {
    this.#switch = new TabSwitch(pages, this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_3004 ?? 0);
    this.onProperty(this.tabBar, 'selectedIndex', () => {
      this.#switch.selectedIndex = this.tabBar.selectedIndex;
    });
    // One call asks for players who seek a master, the other for masters who offer to teach this
    // player. Each answer replaces its whole list.
    FateCon.in?.getBaiShiMsgs();
    FateCon.in?.getReqShouTuList();
  }

  /**
   * Without a parameter, the split gives no second part, `Number` returns `NaN`, and the first tab
   * is selected.
   */
  override update(): void {
    this.updateImage(this.bg, ConstD.getFateImg('fate_mentor_banner_1', false));
    // The second number in the window's parameter is the index of the tab: "3,2" selects the third one.
    this.#choose(Number(String(this.viewData ?? '').split(',')[1]) || 0);
  }

  /**
   * `commands` has a single event, so there is no code to check. It comes from the button on a
   * free apprentice place.
   */
  override command(): void {
    this.#choose(REQUESTS);
  }

  /**
   * The switch gets its index first. If the bar's listener then runs, it only assigns the same
   * index again.
   */
  #choose(index: number): void {
    this.tabBar.selectedIndex = this.#switch.selectedIndex = index;
  }

  protected override removeUI(): void {
    // Deselects the page while the window is closed. The switch itself stays until `onDestroy`.
    this.#choose(-1);
  }

  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }
}

classes.register('FateMentorStackView', FateMentorStackView);
