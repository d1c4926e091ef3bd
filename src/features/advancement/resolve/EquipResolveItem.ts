import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { EquipResolveItemSkin } from './skins';

export interface EquipResolveItem extends PartsOf<typeof EquipResolveItemSkin> {}

/** A cell of what is to be broken up; it may be empty. */
export class EquipResolveItem extends ItemView<Equip | undefined> {
  static override skin = 'EquipResolveItemSkin';
  readonly #effect = new EffectSlot();
  #isToPlay = false;

  get playEffect(): boolean {
    return this.#isToPlay;
  }
  /** At once, or with the next refresh when it can't be seen yet. */
  set playEffect(isToPlay: boolean) {
    this.#isToPlay = isToPlay;
    if (this.isReady) this.#play();
  }

  override update(): void {
    super.update();
    this.item.data = this.data;
    this.item.visible = !!this.data;
    this.bg.visible = !this.data;
    this.#play();
  }

  #play(): void {
    if (!this.#isToPlay) return;
    this.#isToPlay = false;
    this.#effect.show(
      this.c_effect,
      ConstD.getUIEffect('equipResolve/zhuangbeironglian/'),
      'zhuangbeironglian',
      false,
    );
  }

  protected override removeUI(): void {
    this.#effect.dispose();
    super.removeUI();
  }
}

classes.register('EquipResolveItem', EquipResolveItem);
