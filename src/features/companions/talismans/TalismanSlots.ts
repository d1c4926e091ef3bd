import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import type { View } from '#ui/View';
import type { TalismanMainStackViewSkin } from './skins';
import { SUIT, TalismanCon } from './TalismanCon';
import type { TalismanSlotInfo } from './TalismanSlotInfo';

/** Event on the stage that tells all open pages that another slot was selected. */
const CHOSEN = 'talismanSlot';

declare module '#platform/engine/events' {
  interface DisplayEvents {
    talismanSlot: DisplayEvent;
  }
}

interface Host
  extends Pick<View, 'stage' | 'addL' | 'updateImage' | 'onTap' | 'bindItem' | 'regFunc' | 'skinName'>,
    Pick<PartsOf<typeof TalismanMainStackViewSkin>, 'bgImg' | 'talismanImg' | 'slotList' | 'helpBtn'>,
    Partial<Pick<PartsOf<typeof TalismanMainStackViewSkin>, 'suitBtn' | 'soulBtn'>> {}

/** List of the talisman slots on a page, with the buttons beside it. All pages use the same selected slot. */
export class TalismanSlots {
  constructor(
    private readonly host: Host,
    private readonly onChosen?: () => void,
  ) {}

  get chosen(): TalismanSlotInfo | undefined {
    return this.host.slotList.selectedItem as TalismanSlotInfo | undefined;
  }

  /**
   * Registers the listeners. Must be called from `addUI` of the page. `soulRed` is the code of the red point on
   * `soulBtn`.
   */
  open(soulRed?: number): void {
    const { host } = this;
    const { helpBtn, suitBtn, soulBtn } = host;
    host.addL(host.slotList, 'itemTap', () => this.#onTap());
    host.addL(host.stage!, CHOSEN, () => this.#follow());
    host.onTap(helpBtn, () => UI.in.openUI('IntroductionView', { skinName: host.skinName }));
    host.onTap(suitBtn, () => UI.in.openUI('CommonSuitView', SUIT));
    if (!soulBtn || !soulRed) return;
    host.regFunc(soulBtn, Feature.TALISMAN_SOULS);
    host.bindItem(soulBtn, soulRed);
    host.onTap(soulBtn, () => UI.in.openUI('TalismanSoulView'));
  }

  /**
   * Shows the slots. If none is selected, selects the first slot with a talisman, or the first slot if all are empty.
   */
  show(): void {
    const { slotList, bgImg } = this.host;
    const talismans = TalismanCon.in;
    const slots = talismans?.viewGetSlotList() ?? [];
    this.host.updateImage(bgImg, ConstD.getCommonImg('co_bg_5'));
    slotList.collection = slots;
    slotList.selectedIndex = talismans?.currentSelcet ?? 0;
    if (!this.chosen && talismans) {
      const worn = slots.findIndex(({ isEmpty }) => !isEmpty);
      slotList.selectedIndex = talismans.currentSelcet = Math.max(0, worn);
    }
    this.#showPicture();
  }

  #showPicture(): void {
    this.host.talismanImg.source = this.chosen?.talismanIcon ?? '';
  }

  #follow(): void {
    this.host.slotList.selectedIndex = TalismanCon.in?.currentSelcet ?? 0;
    this.#showPicture();
    this.onChosen?.();
  }

  /** The first tap selects a slot. The next one opens the tip of its talisman. */
  #onTap(): void {
    const talismans = TalismanCon.in;
    const { chosen } = this;
    if (!talismans || !chosen) return;
    const { selectedIndex } = this.host.slotList;
    if (talismans.currentSelcet !== selectedIndex) {
      talismans.currentSelcet = selectedIndex;
      this.host.stage?.dispatch(CHOSEN);
    } else if (!chosen.isEmpty) {
      UI.in.openUI('TalismanInfoTipView', { currentState: '1', info: chosen });
    }
  }
}
