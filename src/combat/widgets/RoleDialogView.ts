import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { RoleDialogViewSkin } from '../skins';

/** Milliseconds. */
export const SHOW_TIME = 2000;
/** Longer lines are broken. */
const WIDEST = 230;

/** What a unit says, in a bubble that stands on its place and goes after two seconds. */
export interface RoleDialogView extends PartsOf<typeof RoleDialogViewSkin> {}
export class RoleDialogView extends View {
  static override skin = 'RoleDialogViewSkin';
  dialogMsg = '';

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override update(): void {
    super.update();
    this.showDialog(this.dialogMsg);
  }

  /** Before the bubble is on the stage, the words wait for it. */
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
