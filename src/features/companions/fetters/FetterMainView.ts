/*
 * Lists the bonds in two sections and filters them by quality through a tab bar. `update` builds
 * the tabs from the qualities in `FetterSysInfo`, and `#showChains` fills the list for the
 * selected tab. A change of tab, the arrival of the server state and an activation lead to
 * `#showChains`. Without a system record there is one tab and two empty sections.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { FetterCon, Red } from './FetterCon';
import type { FetterSysInfo } from './FetterSysInfo';
import type { FetterMainViewSkin } from './skins';

export interface FetterMainView extends PartsOf<typeof FetterMainViewSkin> {}

/** Window with the bonds of the selected quality, or with all bonds. Active bonds are at the top. */
export class FetterMainView extends PanelView {
  static override skin = 'FetterMainViewSkin';
  override commands = [Events.chainsKnown, Events.chainActivated];

  get #chains(): FetterSysInfo | undefined {
    return FetterCon.in?.get_sysInfo();
  }
  get #quality(): number {
    // 0 means no filter. It is also the result while no tab is selected.
    return this.tabBar.selectedItem?.quality ?? 0;
  }

  protected override initUI(): void {
    this.tabBar.itemRenderer = 'TabBarItem1';
    this.dataGrp.itemRenderer = 'FetterScrollerItem';
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onProperty(this.tabBar, 'selectedIndex', () => {
      this.scroller.stopScroll();
      this.#showChains();
    });
    this.onTap(this.shopBtn, () => UI.in.openUI('ShopFetterView'));
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.tabBar.selectedIndex = 0;
    this.tabBar.scrollH = 0;
  }

  override update(): void {
    const qualities = Msg.getContent('common_quality_desc2').split(',');
    // Keeps the chosen position while the tabs are replaced. An index of -1, with nothing
    // selected, becomes 0.
    const selected = Math.max(0, this.tabBar.selectedIndex);
    this.tabBar.collection = (this.#chains?.qualityArr ?? [0]).map(quality =>
      quality
        ? {
            label: `${qualities[quality] ?? ''}${Msg.getPHE('fetter_sys_name')}`,
            quality,
            type: Red.QUALITY,
            redIndex: `[${quality}]`,
          }
        : { label: Msg.getPHE('fetter_all'), quality, type: Red.ALL },
    );
    this.tabBar.selectedIndex = selected;
    this.#showChains();
  }

  #showChains(): void {
    const chains = this.#chains?.getInfoArrByQuality(this.#quality) ?? [];
    // The order matters: `FetterScrollerItem` takes its title from its index here. A section
    // without bonds stays in the collection, so the inactive one is still at index 1.
    this.dataGrp.collection = [true, false].map(isActive =>
      chains.filter(chain => chain.get_isActive() === isActive),
    );
    this.dataGrp.scrollV = 0;
  }

  override command(...[code, event]: Heard<this>): void {
    const quality = this.#quality;
    // On the tab for quality 5, an activation rebuilds the list only if one of the reported bonds
    // has color 5. On the tab for all bonds, any reported ID is enough.
    const isShown = (id: number) => !quality || this.#chains?.getInfoById(id)?.color === quality;
    if (code === Events.chainsKnown) this.update();
    else if (event.idArr.some(isShown)) this.#showChains();
  }
}

classes.register('FetterMainView', FetterMainView);
