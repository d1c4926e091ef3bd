import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { EquipResolveItemSkin } from './skins';

export interface EquipResolveItem extends PartsOf<typeof EquipResolveItemSkin> {}

/** Cell for a piece of equipment that will be dismantled. The cell can be empty. */
export class EquipResolveItem extends ItemView<Equip | undefined> {
  static override skin = 'EquipResolveItemSkin';
  readonly #effect = new EffectSlot();
  #isToPlay = false;

  get playEffect(): boolean {
    return this.#isToPlay;
  }
  /**
   * If true, plays the effect for dismantled equipment. If the cell isn't ready yet, the effect starts when the
   * cell is updated.
   */
  set playEffect(isToPlay: boolean) {
    this.#isToPlay = isToPlay;
    if (this.isReady) this.#play();
  }

  override update(): void {
    this.item.data = this.data;
    this.item.visible = !!this.data;
    this.bg.visible = !this.data;
    this.#play();
  }

  #play(): void {
    if (!this.#isToPlay) return;
    this.#isToPlay = false;
    const folder = ConstD.getUIEffect('equipResolve/zhuangbeironglian/');
    this.#effect.playOnce(this.c_effect, folder, 'zhuangbeironglian');
  }

  protected override removeUI(): void {
    this.#effect.dispose();
  }
}

classes.register('EquipResolveItem', EquipResolveItem);
