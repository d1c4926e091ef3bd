import { ConstD, type TabInfo } from '#data/ConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { BAG_BUTTON } from '#data/ItemFromID_D';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import type { HomeMenuTabButtonSkin } from './skins';

/** Control names of the tabs, by the class name of the window that the tab opens. Guides use these names. */
const GUIDE_NAMES: Readonly<Record<string, string>> = {
  HomeCityView: 'ZCAN',
  RoleView: 'RWAN',
  ForgeView: 'DZAN',
  BagView: BAG_BUTTON,
  AssitBattleEntryView: 'ZZAN',
  PetMainView: 'LCAN',
  PeriMainView: 'MSAN',
  StoicMainView: 'BTAN',
  WarSpiritMainView: 'VORN',
  SoldierMainView: 'FJAN',
};

const SCENE = 'MainView';
const COMPANIONS = 'AssitBattleEntryView';

/**
 * Types of promotion systems, by the `funcId` of a tab. The tab shows an icon while a ranking for one of
 * these systems is open.
 */
const PROMOTIONS: Readonly<Record<number, readonly number[]>> = {
  [Feature.EQUIPMENT]: [1],
  [Feature.SOLDIERS]: [2, 3],
  [Feature.PETS]: [6, 7],
  [Feature.PERIS]: [8, 9],
  [Feature.STOICS]: [10, 11],
  [Number(ConstD.ASSIT_BATTLE_TAB_INFO.funcId)]: [6, 7, 8, 9, 10, 11],
};

/** Position of the ranking icon on the tab, in pixels. */
const RANKING_ICON = { x: -14, y: 6 };

export interface HomeMenuTabButton extends PartsOf<typeof HomeMenuTabButtonSkin> {}

/** Tab of the bottom menu, or of the row with the companions. */
export class HomeMenuTabButton extends ItemView<TabInfo> {
  static override skin = 'HomeMenuTabButtonSkin';
  override commands = [
    Events.windowOpened,
    Events.windowClosed,
    Events.functionsSynced,
    Events.functionStateChanged,
  ];

  constructor() {
    super();
    this.touchChildren = false;
  }

  override command(): void {
    this.#showRing();
    this.#showPicture();
  }

  #showPicture(): void {
    const { up = '', disable = up, funcId } = this.data ?? {};
    const id = Number(funcId);
    this.icon.source = !id || NewFunction.isOpen(id) ? up : disable;
  }

  /** Shows the ring around the tab while the tab's window is open. */
  #showRing(): void {
    const { className = '' } = this.data ?? {};
    const screens =
      className === COMPANIONS ? ConstD.SYS_TAB_INFO_ARR.map(each => each.className) : [className];
    this.ring.visible = className !== SCENE && screens.some(name => UI.in.isOpen(name));
  }

  override update(): void {
    if (!this.data) return;
    const { className, funcId, type } = this.data;
    const id = Number(funcId);
    this.#showPicture();
    this.labelDisplay.text = Data.getOppItem('UIViewNameData', className)?.name ?? '';
    this.unregFunc(this);
    this.regFunc(this, id);
    if (GUIDE_NAMES[className]) this.regUI(this, GUIDE_NAMES[className]);
    this.bindItem(this, Number(type));
    this.#showRing();
    this.#removeRankingIcons();
    for (const promotion of PROMOTIONS[id] ?? [])
      classes.find('PromoteCon')?.registerRemindFlag(promotion, this, RANKING_ICON);
  }

  #removeRankingIcons(): void {
    classes.find('PromoteCon')?.unregisterRemindFlag(this.hashCode);
  }

  protected override removeUI(): void {
    this.#removeRankingIcons();
  }
}

classes.register('HomeMenuTabButton', HomeMenuTabButton);
