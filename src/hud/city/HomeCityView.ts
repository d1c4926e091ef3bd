/*
 * Runs the home city window and loads its background ahead of time. The table `ENTRIES` drives the
 * persons: `addUI` turns its rows into tap handlers, red points and guide functions, and both taps
 * and guides end in `#open`, which checks the feature and picks the window. `#isFolded`, the arrow
 * button and the position of `upIconGroupView` describe one state and have to change together.
 * Importing the module already has effects, since it registers the class and starts listening for
 * the first scene.
 */
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { Picture } from '#platform/resources/Picture';
import { ResManager } from '#platform/resources/ResManager';
import { Layer } from '#platform/views/LayerManager';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { CommonUtils } from '#ui/CommonUtils';
import { bottomInset, topInset } from '#ui/insets';
import { RedManager } from '#ui/red/RedManager';
import type { WindowName } from '#ui/registration/views';
import { SoundUtils } from '#ui/SoundUtils';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';
import type { HomeCity1Item } from './HomeCity1Item';
import type { HomeCitySkin } from './skins';

const PICTURE = 'ui_homeCity_json.bg';

/**
 * Loads the background of the home city when the first scene has loaded, and keeps it in memory. The city
 * then opens without a delay.
 */
function keepPicture(): void {
  // Removing the listener first makes this run once, not again at later scene changes.
  App.removeL(Events.sceneEntered, keepPicture);
  ResManager.find(PICTURE)?.item.resource.ask(texture => {
    if (texture?.source instanceof Picture) texture.source.neverUnload = true;
  }, -1);
}
// Waiting for the first scene keeps this picture from being requested while the module is still
// being loaded.
App.addL(Events.sceneEntered, keepPicture);

const FOLD_TIME = 500;
// Codes of red points.
const ARROW_RED = 10_044;
const ACTIVITY_RED = 10_045;
/** Stands for the common group of activities in `TimeLimitCon`, whose red point has the same code. */
const COMMON_ACTIVITIES = 10_004;

/** Type of the building that opens the world map. */
const MAP_BUILDING = 1;

/** `funcId` of the activities whose icons are in `upIconGroupView`. */
const UPPER = [
  10067, 70025, 70026, 71075, 71076, 71079, 71080, 71081, 71082, 71083, 71084, 71085, 71086, 71087, 71088,
  71089, 71090, 71091, 71092, 71094, 71095, 71099, 71100, 71101, 71105, 71106, 71107, 71108, 71109, 71110,
  71111, 71116, 71117, 71118, 71119, 71120,
];

/**
 * One row of `ENTRIES`. `#bindEntry` reads the fields when the window is built, while `#open`
 * reads `funcId`, `view` and `staysOpen` at the moment of the tap.
 */
interface Entry {
  /**
   * The compiler accepts names of skin parts that end in `Btn`. That includes `arrowBtn`, which is
   * no person, so `#bindEntry` needs a cast and the table has to name the right parts.
   */
  readonly part: keyof PartsOf<typeof HomeCitySkin> & `${string}Btn`;
  /** Type of the person, see `HomeCity1Item`. */
  readonly type: number;
  readonly name: string;
  /**
   * A function instead of a plain name, so that the choice is made at each opening and follows the
   * player's current state.
   */
  readonly view: () => WindowName;
  readonly funcId: number;
  readonly red: number;
  /** Name of the function that guides call to open the window. */
  readonly guide?: string;
  /** Set if the home city stays open while the window is open. */
  readonly staysOpen?: boolean;
}

/** Persons in the home city, with the windows that they open. */
const ENTRIES: readonly Entry[] = [
  {
    part: 'wantedBtn',
    type: 2,
    name: 'ZC-XSAN',
    view: () => 'WantedOrderMainView',
    funcId: Feature.WANTED_ORDERS,
    red: 20_008,
    guide: 'onWantedTouchTap',
  },
  {
    part: 'serverBtn',
    type: 3,
    name: 'QFHDAN',
    view: () => 'CrossServerHallView',
    funcId: Feature.TEAM_DUNGEONS,
    red: 20_001,
  },
  {
    part: 'partyBtn',
    type: 4,
    name: 'GHAN',
    // Joining or leaving a guild changes the window at the next tap. Without the `Party` object
    // the creation window is chosen too.
    view: () => (use('Party')?.hasParty() ? 'GuildView' : 'GuildCreateView'),
    funcId: Feature.GUILD,
    red: 20_004,
  },
  {
    part: 'activityBtn',
    type: 5,
    name: 'HDDTAN',
    view: () => 'ActivityHallView',
    funcId: Feature.OUTSIDE_BOSSES,
    red: 20_005,
    guide: 'onActivityTouchTap',
  },
  {
    part: 'dailyBtn',
    type: 6,
    name: 'ZC-RCAN',
    view: () => 'DungeonView',
    funcId: Feature.MATERIAL_DUNGEONS,
    red: 20_003,
    guide: 'onDailyBtnTap',
  },
  {
    part: 'awakeBtn',
    type: 7,
    name: 'ZC-JXAN',
    view: () => 'TargetPlanStackView',
    funcId: Feature.PLANS,
    red: 20_700,
    guide: 'onAwakeBtnTap',
    staysOpen: true,
  },
];

/**
 * Merges with the class below, so that the parts of the skin are typed as its properties. It
 * creates no fields at run time.
 */
export interface HomeCityView extends PartsOf<typeof HomeCitySkin> {}

/** Home city. Its persons and icons open the windows of most game features. */
export class HomeCityView extends UIView {
  static override skin = 'HomeCitySkin';
  override layerIndex = Layer.GROUND_PANEL;
  override modal = false;
  #baseTop = 0;
  #isFolded = false;
  override commands = [Events.nameChanged, Events.levelChanged];

  constructor() {
    super();
    this.stretch();
  }

  /**
   * Keeps the `top` from the skin before `onStageResize` overwrites it. Read later, it would
   * already contain an inset.
   */
  protected override initUI(): void {
    this.#baseTop = this.upMask.top ?? 0;
  }

  /**
   * Positions are computed from fixed distances plus the current insets, never from the previous
   * result, so repeated calls do not add up. With a base of 100 and a top inset of 40, the mask
   * goes to 140 and the arrow button to 20 + 40 + 140 = 200.
   */
  protected override onStageResize(): void {
    const top = topInset();
    const bottom = bottomInset();
    this.upMask.top = this.#baseTop + top;
    // `upMask.top` already contains the inset. With an inset, the button is therefore further below the mask.
    this.arrowBtn.top = 20 + top + this.upMask.top;
    this.roleGrp.top = 8 + top;
    this.bg.bottom = bottom;
    this.buttonGroup.bottom = 14 + bottom;
    this.downIconGroupView.bottom = 100 + bottom;
    this.leftIconGroupView.bottom = this.rightIconGroupView.bottom = 217 + bottom;
  }

  protected override addUI(): void {
    super.addUI();
    this.newCityBtn.setType(MAP_BUILDING);
    for (const entry of ENTRIES) this.#bindEntry(entry);
    this.regUI(this.newCityBtn, 'XSJAN');
    this.regUI(this, 'ZC');
    this.addL(this.effect, 'tap', () => UI.in.openUI('PlayerInfoWindowView'));
    this.addL(this.arrowBtn, 'change', () => {
      this.setUpState = this.arrowBtn.selected;
    });
    // The same view can be opened again after it was closed while folded, so the icons are reset
    // here.
    this.#unfold();
  }

  /**
   * Connects one person to its window. The tap and the guide share the same `open` function, so a
   * guide passes through the same feature check as the player.
   */
  #bindEntry(entry: Entry): void {
    const item = this[entry.part] as HomeCity1Item;
    item.setType(entry.type);
    // A guide may pass a page. Missing or non-numeric values become 0: `undefined` gives NaN and
    // then 0, while '2' gives 2.
    const open = (page?: unknown) => this.#open(entry, Number(page) || 0);
    this.addL(item, 'tap', () => open());
    this.regUI(item, entry.name);
    this.bindItem(item, entry.red);
    if (entry.guide) this.regGuide(`HomeCityView.${entry.guide}`, open);
  }

  /**
   * Stops at a locked feature, which leaves the city open while the player is told the required
   * level. Otherwise the window replaces the city, which comes back when that window closes,
   * unless `staysOpen` is set.
   */
  #open({ funcId, view, staysOpen }: Entry, page: number): void {
    if (!NewFunction.isOpen(funcId, true)) return;
    const name: string = view();
    if (staysOpen) UI.in.openUI(name);
    else {
      // The page is handed to `DungeonView` alone. For other windows it is dropped.
      const extra = name === 'DungeonView' ? { extra: [page] } : {};
      UI.in.openUI(name, { closeShowCity: true, ...extra }, 'HomeCityView');
    }
  }

  override update(): void {
    this.#showName();
    this.#showLevel();
    CommonUtils.renderPlayer(this.effect, 0.5);
  }

  /**
   * The `else` branch stands for `levelChanged`, the other code in `commands`. A further code
   * added there needs its own branch here, or it would merely refresh the level.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.nameChanged) this.#showName();
    else this.#showLevel();
  }

  #showName(): void {
    this.roleNameTf.text = Player.in?.name ?? '';
  }

  #showLevel(): void {
    this.roleLevelTf.text = Msg.getPHE('common_level_desc', Player.in?.level ?? 0);
  }

  /**
   * Slides the icons out through the top of `upMask`, which clips them, or back to 0. A group 216
   * pixels high moves to -216. While the icons are hidden, the arrow button carries a red point on
   * their behalf.
   */
  set setUpState(isFolded: boolean) {
    if (isFolded === this.#isFolded) return;
    this.#isFolded = isFolded;
    const { upIconGroupView, arrowBtn } = this;
    // A quick second tap can arrive within `FOLD_TIME`. Without this, the old movement would
    // compete with the new one for `top`.
    Tween.stop(upIconGroupView);
    const top = isFolded ? -upIconGroupView.height : 0;
    Tween.on(upIconGroupView).to({ top }, FOLD_TIME, isFolded ? Ease.backIn : Ease.backOut);
    if (isFolded) {
      this.bindItem(arrowBtn, ARROW_RED);
      RedManager.bindFunc(ACTIVITY_RED, this.checkRed, this);
    } else this.#hideRed();
  }

  /**
   * Resets at once, without animation. The setter is no substitute: it animates, and it returns
   * early if the state is already unfolded, which would leave `top` and the red points untouched.
   */
  #unfold(): void {
    Tween.stop(this.upIconGroupView);
    this.upIconGroupView.top = 0;
    // The inner assignment runs first, so `#isFolded` is already false when `selected` changes. A
    // `change` event at that point would find nothing to do in the setter.
    this.arrowBtn.selected = this.#isFolded = false;
    this.#hideRed();
  }

  /**
   * Undoes both bindings made when folding. It also runs on opening, when nothing may have been
   * bound yet.
   */
  #hideRed(): void {
    this.unbindItem(this.arrowBtn);
    RedManager.unbindFunc(ACTIVITY_RED);
  }

  /** Returns whether an icon in `upIconGroupView` has a red point. Used while the group is folded. */
  checkRed(): boolean {
    // `isShow` is called without its object here, so it must not rely on `this`.
    const { isShow } = NewFunction;
    const dynamic = use('DynamicActivityCon');
    return (
      UPPER.some(funcId => dynamic?.checkEntry(funcId) && isShow(funcId)) ||
      !!(use('TimeLimitCon')?.checkTimLimitOpen(COMMON_ACTIVITIES) && isShow(COMMON_ACTIVITIES))
    );
  }

  /**
   * The scene music is silenced before the city music starts. `onClose` goes the opposite way, so
   * that the two do not overlap.
   */
  protected override onOpen(): void {
    SceneManager.in.stopAllBGM();
    this.playBGM();
  }

  /**
   * `onClose` has to pass the same sound and `hashCode` to stop what was started here.
   */
  playBGM(): void {
    SoundUtils.playBGM(UISound.PANEL_HOME_CITY, this.hashCode);
  }

  protected override onClose(): void {
    SoundUtils.stopBGM(UISound.PANEL_HOME_CITY, this.hashCode);
    SceneManager.in.playAllBGM();
  }

  /**
   * Ends what would outlast the window: a running fold, the function under `ACTIVITY_RED`, which
   * refers to this view, and the player figure drawn by `update`.
   */
  protected override removeUI(): void {
    Tween.stop(this.upIconGroupView);
    RedManager.unbindFunc(ACTIVITY_RED);
    CommonUtils.unrenderPlayer(this.effect);
  }
}

classes.register('HomeCityView', HomeCityView);
