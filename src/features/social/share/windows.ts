/*
 * Holds the windows for installing the game, adding it to the desktop or the favourites, and
 * following its account. The gift windows read a claim state from `Player.in`: while it is open,
 * the button starts the action on the platform, and once it is ready, the button requests the gift
 * and closes the window. The windows for the desktop and the favourites share one gift, so
 * claiming it in one also counts in the other. `followAwardChanged` keeps these two current while
 * they are open.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import { WebUtils } from '#data/WebUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { callPage, pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Utils } from '#platform/core/Utils';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { DialogView } from '#ui/DialogView';
import { PanelView } from '#ui/PanelView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { Gift, giftOf } from './gifts';
import type {
  DesktopAddWindowViewSkin,
  DesktopShareWindowViewSkin,
  FavoriteShareViewSkin,
  FollowViewSkin,
} from './skins';

/**
 * Adds the setting to the shared type, so that `pageSetting` accepts its name.
 */
declare module '#platform/core/bridge' {
  interface PageSettings {
    /** Web address of the Android app. */
    androidPackage: string;
  }
}

/** Codes of red points. */
const Red = { ADD: 11_000, GET: 11_001, FAVOURITE: 11_200, FOLLOW: 11_100 } as const;
// Numbers for the statistics of the host page. `DOWNLOADED` is sent after a tap on the download button, `ADDED` after
// a tap on the button that explains how to add an icon.
const DOWNLOADED = 1;
const ADDED = 2;

export interface DesktopAddWindowView extends PartsOf<typeof DesktopAddWindowViewSkin> {}

/**
 * Window for installing the game on the phone. On Android it downloads the app. On iOS it explains how to add an icon.
 */
export class DesktopAddWindowView extends DialogView {
  static override skin = 'DesktopAddWindowViewSkin';
  override centerOffsetV = 0;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.downloadBtn, 'tap', () => {
      WebUtils.openPage(pageSetting('androidPackage') ?? '');
      callPage('cp_download_log', DOWNLOADED);
    });
    this.addL(this.addBtn, 'tap', () => {
      this.#explain(true);
      callPage('cp_download_log', ADDED);
    });
    // The whole guide acts as the way back, not just its last line of text.
    this.addL(this.guideGrp, 'tap', () => this.#explain(false));
  }

  override update(): void {
    // Any system other than iOS gets the download button, not only Android.
    const isApple = Utils.getOSInfo() === 'IOS';
    show(this.addBtn, isApple);
    show(this.downloadBtn, !isApple);
    // Returns to the buttons on each update, so the guide doesn't stay open from an earlier visit.
    this.#explain(false);
  }

  /**
   * Shows one group and hides the other, so the two are never visible together.
   */
  #explain(isGuide: boolean): void {
    show(this.addGrp, !isGuide);
    show(this.guideGrp, isGuide);
  }
}

export interface DesktopShareWindowView extends PartsOf<typeof DesktopShareWindowViewSkin> {}

/** Window with the gift for adding the game to the desktop. */
export class DesktopShareWindowView extends DialogView {
  static override skin = 'DesktopShareWindowViewSkin';
  override autoDestroy = true;
  override commands = [Events.followAwardChanged];

  protected override initUI(): void {
    listNamedRewards(this.itemList, 3);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.addBtn, 'tap', () => PlatformUtils.keepGame());
    this.addL(this.getBtn, 'tap', () => {
      use('GameShareManager')?.getCollectAward();
      // Closes without waiting for the answer to the request.
      this.close();
    });
    this.bindItem(this.addBtn, Red.ADD);
    this.bindItem(this.getBtn, Red.GET);
  }

  override update(): void {
    this.itemList.collection = giftOf('COLLECT_AWARD');
    // Without a player, this is false and the button for adding the game is shown.
    const isReady = Player.in?.collectAwardState === Claim.READY;
    show(this.addBtn, !isReady);
    show(this.getBtn, isReady);
  }

  override command(...[, { type }]: Heard<this>): void {
    // The same event is raised for the other kinds of gifts, which don't concern this window.
    if (type !== Gift.COLLECT) return;
    if (Player.in?.collectAwardState === Claim.TAKEN) this.close();
    else this.update();
  }
}

export interface FavoriteShareView extends PartsOf<typeof FavoriteShareViewSkin> {}

/** Window with the gift for adding the game to the favourites. */
export class FavoriteShareView extends PanelView {
  static override skin = 'FavoriteShareViewSkin';
  override autoDestroy = true;
  override commands = [Events.followAwardChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', this.#onGet);
    this.bindItem(this.getBtn, Red.FAVOURITE);
  }

  override update(): void {
    this.itemList.collection = giftOf('COLLECT_AWARD');
    this.#showButton();
  }

  /**
   * Unlike the desktop window, this one has a single button, so a change that isn't a claim only
   * needs a new state for the skin, and the list of items stays as it is.
   */
  override command(...[, { type }]: Heard<this>): void {
    if (type !== Gift.COLLECT) return;
    if (Player.in?.collectAwardState === Claim.TAKEN) this.close();
    else this.#showButton();
  }

  #showButton(): void {
    // The skin names its states after the numbers of `Claim`, so the number becomes the name.
    // Without a player, the button looks as if the gift were open.
    this.currentState = String(Player.in?.collectAwardState ?? Claim.OPEN);
  }

  /**
   * One button serves all three states: it starts adding the game, requests the gift, or tells the
   * player that it was already claimed. Without a player, no case matches and the tap does
   * nothing.
   */
  #onGet(): void {
    const state = Player.in?.collectAwardState;
    if (state === Claim.OPEN) PlatformUtils.keepGame();
    else if (state === Claim.TAKEN) Prompt.msgId('peerage_has_get_reward');
    else if (state === Claim.READY) {
      use('GameShareManager')?.getCollectAward();
      this.close();
    }
  }
}

export interface FollowView extends PartsOf<typeof FollowViewSkin> {}

/** Window with the gift for following the game's account on the platform. */
export class FollowView extends PanelView {
  static override skin = 'FollowViewSkin';
  override autoDestroy = true;

  protected override initUI(): void {
    listNamedRewards(this.itemList, 3);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.followBtn, 'tap', this.#onFollow);
    this.bindItem(this.followBtn, Red.FOLLOW);
  }

  /**
   * The state is read only here, because this window doesn't listen to `followAwardChanged`
   * itself. The background comes from `ConstD` instead of the skin.
   */
  override update(): void {
    this.updateImage(this.bgImg, ConstD.getFollowBg());
    this.itemList.collection = giftOf('FOCUS_AWARD');
    this.currentState = String(Player.in?.focusAwardState ?? Claim.OPEN);
  }

  #onFollow(): void {
    const state = Player.in?.focusAwardState;
    // Following happens on the platform, so the window stays open here. It closes only after the
    // gift has been requested.
    if (state === Claim.OPEN) PlatformUtils.focusGame();
    else if (state === Claim.TAKEN) Prompt.msgId('peerage_has_get_reward');
    else if (state === Claim.READY) {
      use('GameShareManager')?.getFocusAward();
      this.close();
    }
  }
}

// Windows are opened by these names, as in `open('DesktopShareWindowView')`, so a name must stay
// the same as in the calls that use it.
classes.register('DesktopAddWindowView', DesktopAddWindowView);
classes.register('DesktopShareWindowView', DesktopShareWindowView);
classes.register('FavoriteShareView', FavoriteShareView);
classes.register('FollowView', FollowView);
