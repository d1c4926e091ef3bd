/*
 * Shows one bond with its companions and lets the player activate it or raise its normal and
 * special levels on two tabs. `initUI` prepares the parts, `addUI` gives the bond to the tab
 * pages, and `update` redraws the window. Requests go to `FetterCon`. Changes arrive in
 * `onChange`, which picks how much to redraw by the event code. The tab pages listen for events on
 * their own.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { colored } from '#ui/common/texts';
import { TabSwitch } from '#ui/TabSwitch';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { FetterCon, Red } from './FetterCon';
import type { FetterInfo } from './FetterInfo';
import { FetterNormalStackView } from './FetterNormalStackView';
import { FetterSpecialStackView } from './FetterSpecialStackView';
import { FetterWindow } from './FetterWindow';
import type { FetterUpgradeWindowSkin } from './skins';

const AWAKE = '#0c690e';

export interface FetterUpgradeWindow extends PartsOf<typeof FetterUpgradeWindowSkin> {}

/**
 * Window in which the player activates a bond and raises its levels. Buttons open the windows for stars and
 * breakthroughs.
 */
export class FetterUpgradeWindow extends FetterWindow {
  static override skin = 'FetterUpgradeWindowSkin';
  override commands = [
    Events.chainsKnown,
    Events.chainActivated,
    Events.chainRaised,
    Events.chainSpecialRaised,
    Events.chainStarred,
    Events.chainBroken,
  ];
  /**
   * Tab entries from the skin. `addUI` makes copies with the red dot key of the bond, so these
   * stay free of it.
   */
  #tabs: readonly object[] = [];
  #switch!: TabSwitch;

  protected override initUI(): void {
    this.tabBar.needSelection = false;
    this.tabBar.itemRenderer = 'TabBarItem1';
    this.#tabs = [...(this.tabBar.collection ?? [])];
    this.itemList.itemRenderer = 'ComBattleHeadItem2';
    this.#switch = new TabSwitch([FetterNormalStackView, FetterSpecialStackView], this.viewStack);
    // The buttons and tabs of the window show the red dots here, so the cell doesn't.
    this.fetterItem.set_isShowRedPoint(false);
  }

  protected override addUI(): void {
    super.addUI();
    const { params: chain } = this;
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.tabBar, 'itemTap', ({ data }: DisplayEvent<ItemTap>) => {
      this.#switch.selectedIndex = data.index;
    });
    this.onTap(this.lookBtn, () => UI.in.openUI('FetterInfoTips', this.params));
    this.onTap(this.upStarBtn, () => UI.in.openUI('FetterUpstarWindow', this.params));
    this.onTap(this.breakBtn, () => UI.in.openUI('FetterBreakWindow', this.params));
    this.onTap(this.activateBtn, () => {
      if (this.params) FetterCon.in?.reqActiveChain(this.params.id);
    });
    // The tap handlers above read `params` at the time of the tap, so they can be added without a
    // bond. The tabs below need one.
    if (!chain) return;
    const redIndex = `[${chain.redKeys}]`;
    this.tabBar.collection = this.#tabs.map(tab => ({ ...tab, redIndex }));
    // Both pages show the same bond. They get it before the first tab is selected.
    this.#switch.setData([chain, chain]);
    this.tabBar.selectedIndex = this.#switch.selectedIndex = 0;
    this.tabBar.scrollH = 0;
  }

  override update(): void {
    const { params: chain } = this;
    if (!chain) return;
    this.invalidateState();
    this.updateBaseInfo(chain);
    this.itemList.collection = [...chain.assistInfoArr];
    this.breakBtn.visible = !!chain.get_breakInfo();
    this.#showCondition(chain);
    this.bindItem(this.activateBtn, Red.ACTIVATE, chain.redKeys);
    this.bindItem(this.breakBtn, Red.BREAK, chain.redKeys);
    this.bindItem(this.upStarBtn, Red.STAR, chain.redKeys);
  }

  /**
   * Redraws the cell and the power. `isCellNew` is false after a normal or special level is
   * raised, because the cell shows neither level and its red dot is off.
   */
  updateBaseInfo(chain: FetterInfo, isCellNew = true): void {
    if (isCellNew) {
      // If the cell already has this bond, it is the same object with new values, so the cell is
      // told to redraw instead of getting it again.
      if (this.fetterItem.data === chain) this.fetterItem.updateIfReady();
      else this.fetterItem.data = chain;
    }
    this.powerNumView.text = Math.round(chain.get_ability());
    if (chain.get_isActive()) return;
    const power = Math.round(chain.get_activateAbility());
    this.activatePowerTxt.text = Msg.getPHE('fetter_activate_ability', power);
  }

  #showCondition(chain: FetterInfo): void {
    if (chain.get_isActive()) return;
    const names = chain.assistInfoArr.map(({ isActive, name }) => (isActive ? colored(AWAKE, name) : name));
    const text = Msg.getPHE('fetter_condition_desc', chain.name, names.join('、'));
    this.descTxt.markup = text;
  }

  protected override onChange(code: string, chain: FetterInfo): void {
    if (code === Events.chainsKnown) this.update();
    else {
      // Activation changes the skin state, which `updateBaseInfo` doesn't touch. The other events
      // leave that state as it is.
      if (code === Events.chainActivated) this.invalidateState();
      this.updateBaseInfo(chain, code !== Events.chainRaised && code !== Events.chainSpecialRaised);
    }
  }

  protected override getCurrentState(): string {
    return this.params?.get_isActive() ? 'actived' : 'not_actived';
  }

  protected override removeUI(): void {
    // Clears both selections together, so that `addUI` selects tab 0 anew at the next opening.
    this.tabBar.selectedIndex = this.#switch.selectedIndex = -1;
  }

  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }
}

classes.register('FetterUpgradeWindow', FetterUpgradeWindow);
