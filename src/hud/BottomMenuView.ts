import { ConstD, type TabInfo } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerLevel } from '#player/PlayerLevel';
import { bottomInset } from '#ui/insets';
import { SoundUtils } from '#ui/SoundUtils';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { fadeOut } from './MoneyBar';
import type { BottomMenuSkin } from './skins';

const CITY = 'HomeCityView';
const SCENE = 'MainView';
/** Index of the tab that opens the home city. While the city is open, the tab closes it. */
const CITY_SLOT = 0;
const COMPANION_SLOT = 4;
/** Height of the menu in pixels, without the safe area below. */
export const MENU_HEIGHT = 114;
/** Minimum distance in pixels between the gained experience and the right end of the experience bar. */
const GAIN_MARGIN = 10;

export interface BottomMenuView extends PartsOf<typeof BottomMenuSkin> {}

/** Menu at the lower edge of the screen, with the experience bar above it. */
export class BottomMenuView extends View {
  static override skin = 'BottomMenuSkin';
  readonly #gain = new EffectSlot();
  override commands = [
    Events.expChanged,
    Events.levelChanged,
    Events.sceneLoading,
    Events.functionOpened,
    Events.functionClosed,
    Events.windowOpened,
    Events.windowClosed,
  ];

  protected override initUI(): void {
    this.tabBar.layout = new RowLayout({ justify: 'even' });
    this.expBar.slideDuration = 0;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'itemTap', ({ data }: DisplayEvent<ItemTap<TabInfo>>) => {
      SoundUtils.playUISound(UISound.BTN_MENU, this.hashCode);
      this.tabItemTap(data.item.className);
    });
    this.regGuide('BottomMenuView.tabItemTap', this.tabItemTap);
  }

  protected override onStageResize(): void {
    this.bg.height = MENU_HEIGHT + bottomInset();
  }

  override update(): void {
    this.#showExp();
    this.#showCompanions();
    this.#showCity();
    this.#showChatBackground();
  }

  tabItemTap(className: string): void {
    if (className === SCENE) UI.in.closeOpenedUI();
    else UI.in.openUI(className);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.expChanged) this.#onExp(data.addValue);
    else if (code === Events.levelChanged) this.#showExp();
    else if (code === Events.sceneLoading) this.update();
    else if (code === Events.functionOpened || code === Events.functionClosed) {
      if (ConstD.SYS_TAB_INFO_ARR.some(({ funcId }) => funcId === data.id)) this.#showCompanions();
    } else if (data.className === CITY) this.#showCity();
    else if (data.className === SCENE) this.#showChatBackground();
  }

  #showCity(): void {
    const { BOTTOM_MENU_BTN_BATTLE, BOTTOM_MENU_BTN_HOME_CITY } = ConstD;
    this.#setTab(CITY_SLOT, UI.in.isOpen(CITY) ? BOTTOM_MENU_BTN_BATTLE : BOTTOM_MENU_BTN_HOME_CITY);
  }

  /**
   * If several game features for companions are open, shows the tab that lists them. Otherwise shows the tab
   * of the only open feature, or of the first feature if none is open.
   */
  #showCompanions(): void {
    const all = ConstD.SYS_TAB_INFO_ARR;
    const open = all.filter(({ funcId }) => NewFunction.isOpen(funcId));
    this.#setTab(COMPANION_SLOT, open.length > 1 ? ConstD.ASSIT_BATTLE_TAB_INFO : (open[0] ?? all[0]));
  }

  #setTab(slot: number, tab: TabInfo): void {
    const { collection } = this.tabBar;
    if (collection && slot < collection.length && collection.itemAt(slot) !== tab) {
      collection.replaceAt(slot, tab);
    }
  }

  #showChatBackground(): void {
    this.chatBg.visible = !UI.in.isOpen(SCENE);
  }

  #showExp(): void {
    const { level = 0, exp = 0 } = Player.in ?? {};
    this.expBar.maximum = Data.getItem('LeaderLevelData', level)?.exp ?? 0;
    this.expBar.value = exp;
    // The experience bar has the control name `JYT-KSJ` only while the player can level up. Guides check
    // whether a control with this name exists.
    if (PlayerLevel.in?.checkCanUpLevel()) this.regUI(this.expBar, 'JYT-KSJ');
    else this.unregUI(this.expBar, 'JYT-KSJ');
  }

  #onExp(gain: number): void {
    if (gain > 0) {
      const { expBar, expContainer, expTxt, effect } = this;
      expTxt.text = `+${gain}`;
      // The maximum of the experience bar is 0 if `LeaderLevelData` has no row for the player's level.
      const share = expBar.maximum > 0 ? expBar.value / expBar.maximum : 0;
      const last = expBar.width - expContainer.width - GAIN_MARGIN;
      expContainer.x = Math.max(0, Math.min(share * expBar.width, last));
      effect.x = expContainer.x + expContainer.width / 2;
      this.#gain.playOnce(effect, ConstD.getUIEffect('jingyantiao/'), 'jdt');
      fadeOut(expContainer);
    }
    this.#showExp();
  }

  protected override removeUI(): void {
    this.#gain.dispose();
  }
}

classes.register('BottomMenuView', BottomMenuView);
