/*
 * Lets the player fill the slots of the line-up. The upper lists show the slots, and selecting one
 * fills `itemList` with the choices for it; a tap there writes the choice into the slot and sends
 * `lineUpChanged`, which redraws this window. The changes stay local until the lock or practice
 * button sends the whole line-up.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { layLineUp } from './HonorStackView';
import { bindHeaderButtons } from './headerButtons';
import { type Choice, KingHonor } from './KingHonor';
import { type KingHonorEmbattleInfo, Slot } from './KingHonorEmbattleInfo';
import type { HonorLineUpViewSkin } from './skins';

interface Params {
  /** Slot that is selected when the window opens. */
  readonly data?: KingHonorEmbattleInfo;
  /**
   * Also the name of the skin state that the window takes on, so the values must match the states
   * there.
   */
  readonly state: 'honor_state' | 'practice_state';
}

export interface HonorLineUpView extends PartsOf<typeof HonorLineUpViewSkin> {}

/** Window in which the player changes the line-up. It can also start a practice fight. */
export class HonorLineUpView extends PanelView<Params> {
  static override skin = 'HonorLineUpViewSkin';
  override modal = false;
  override commands = [Events.lineUpChanged];
  /**
   * Slot whose choices are listed. It is kept over redraws, so that a choice doesn't throw the
   * player back to the hero.
   */
  #slot: KingHonorEmbattleInfo | undefined;

  protected override onOpen(): void {
    this.#slot = this.params?.data;
  }

  protected override initUI(): void {
    layLineUp(this);
    this.itemList.layout = new GridLayout({ gap: 6 });
  }

  protected override addUI(): void {
    super.addUI();
    bindHeaderButtons(this, HonorLineUpView.skin);
    this.onTap(this.lockBtn, () => KingHonor.in?.reqUpdateKingHonor(KingHonor.in.embattleList));
    this.onTap(this.practiceBtn, () => KingHonor.in?.reqKingHonorPractice(KingHonor.in.embattleList));
    for (const list of [this.heroList, this.helpBattleList]) {
      this.addL(list, 'itemTap', ({ data }: DisplayEvent<ItemTap<KingHonorEmbattleInfo>>) =>
        this.#select(data.item),
      );
    }
    this.addL(this.itemList, 'itemTap', ({ data }: DisplayEvent<ItemTap<Choice>>) => {
      this.#choose(data.item);
      // `#choose` has renewed the list, which removes the selection.
      this.itemList.selectedIndex = data.index;
    });
  }

  override update(): void {
    const honor = KingHonor.in;
    if (!honor) return;
    this.currentState = this.params?.state ?? 'honor_state';
    this.updateImage(this.bgImg, ConstD.getKingHonorBg('2'));
    this.#showLineUp();
    // The slot given at opening or the last selected one wins. The hero is the fallback for a
    // window opened without a slot.
    this.#select(this.#slot ?? honor.embattleList[Slot.HERO]);
  }

  /**
   * The slots are redrawn first, since `#select` then sets the selection on the renewed lists.
   */
  override command(): void {
    this.#showLineUp();
    if (this.#slot) this.#select(this.#slot);
  }

  #showLineUp(): void {
    this.activityDesc.text = KingHonor.in?.gloryKingData?.activityDesc ?? '';
    this.heroList.collection = KingHonor.in?.getEmbattleInfos(Slot.HERO, Slot.WAR_SPIRIT);
    this.helpBattleList.collection = KingHonor.in?.getEmbattleInfos(Slot.PET, Slot.STOIC);
  }

  #select(slot: KingHonorEmbattleInfo): void {
    this.#slot = slot;
    const isHelper = slot.type >= Slot.PET;
    // Exactly one of the two lists has a selection. The hero list begins with slot 0, so the type
    // is the index there; the helpers begin with `Slot.PET`, which has to be subtracted, so the
    // slot after it gets index 1.
    this.heroList.selectedIndex = isHelper ? -1 : slot.type;
    this.helpBattleList.selectedIndex = isHelper ? slot.type - Slot.PET : -1;
    // The old index belongs to the choices of the former slot and would mark an unrelated row in
    // the new list.
    this.itemList.selectedIndex = -1;
    this.itemList.collection = KingHonor.in?.getEmbattleList(slot) ?? [];
  }

  #choose({ data }: Choice): void {
    const slot = this.#slot;
    if (!slot) return;
    // Changes the slot object itself, not a copy, so the new choice is part of the line-up that
    // the buttons send. A choice without an ID stores 0.
    slot.id = data.id ?? 0;
    // Just this slot type carries a level with its ID; for the others `btLv` stays as it is.
    if (slot.type === Slot.STOIC) slot.btLv = data.level ?? 0;
    // Updates the line-up in this window, and in `HonorStackView` behind it.
    App.dispatch(Events.lineUpChanged);
  }
}

classes.register('HonorLineUpView', HonorLineUpView);
