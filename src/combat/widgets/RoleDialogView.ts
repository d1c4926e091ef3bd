import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { RoleDialogViewSkin } from '../skins';

/** Milliseconds until the speech bubble disappears. */
const SHOW_TIME = 2000;
/** Maximum width of a line in the speech bubble, in pixels. */
const WIDEST = 230;

/** Speech bubble of a unit. */
export interface RoleDialogView extends PartsOf<typeof RoleDialogViewSkin> {}
export class RoleDialogView extends View {
  static override skin = 'RoleDialogViewSkin';
  dialogMsg = '';

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override update(): void {
    this.showDialog(this.dialogMsg);
  }

  /** Shows a text in the speech bubble. If the bubble isn't on the stage yet, the text is shown later. */
  showDialog(line: string): void {
    if (!line) return;
    this.dialogMsg = line;
    if (!this.isReady || !this.isEntered) return;
    this.visible = true;
    this.talkLab.width = Number.NaN;
    this.talkLab.text = line;
    this.talkLab.width = Math.min(this.talkLab.width, WIDEST);
    this.validateNow();
    this.anchorY = this.height;
    this.addCycle(SHOW_TIME, this.hideDialog);
  }

  hideDialog(): void {
    this.visible = false;
    this.dialogMsg = '';
    if (this.talkLab) this.talkLab.text = '';
    this.removeTask(this.hashCode);
  }
}

classes.register('com.RoleDialogView', RoleDialogView);
