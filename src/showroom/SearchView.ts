/*
 * Turns a typed name into a figure record and passes it to `show` of the gallery, so figures
 * outside `FIGURES` can be viewed too.
 */
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import type { SearchSkin } from './skins';

export interface SearchView extends PartsOf<typeof SearchSkin> {}

/** Dialog in which the user enters the name of a character or effect to show. */
export class SearchView extends DialogView {
  static override skin = 'SearchSkin';
  override autoClose = true;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.cancelBtn, 'tap', this.close);
    this.addL(this.sureBtn, 'tap', this.#onSure);
  }

  #onSure(): void {
    const name = this.nameInput.text.trim();
    // The name becomes a folder in a path, so an empty name, slashes, dots and inner spaces are
    // refused. The dialog then stays open.
    if (!/^[\w\u4e00-\u9fff-]+$/.test(name)) {
      Prompt.alert('名字只能有文字、数字和下划线。');
      return;
    }
    const kind = this.effectBox.selected ? 'effect' : 'hero';
    // 'C_attack1' must be third, because the gallery plays index 2 by default.
    const actions = this.effectBox.selected ? ['front'] : ['C_idle', 'C_run', 'C_attack1'];
    UI.in.getUI('GalleryView')?.show({
      label: name,
      folder: `resource/assets/res/${kind}/${name}/`,
      actions,
    });
    this.close();
  }
}

classes.register('SearchView', SearchView);
