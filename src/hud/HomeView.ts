import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { bottomInset, topInset } from '#ui/insets';
import { UIView } from '#ui/UIView';
import type { HomeUISkin } from './skins';

export interface HomeView extends PartsOf<typeof HomeUISkin> {}

/** Contains the currencies at the top of the screen and the menu at the bottom. */
export class HomeView extends UIView {
  static override skin = 'HomeUISkin';
  override layerIndex = Layer.SCENE_PANEL;
  override modal = false;
  override autoDestroy = true;

  constructor() {
    super();
    this.touchEnabled = false;
    this.stretch();
  }

  /** Windows that `UI` closes together with this view. */
  getSubPanelClassName(): readonly string[] {
    return ['RoleView', 'BagView'];
  }

  override openMusic(): boolean {
    return false;
  }

  protected override onStageResize(): void {
    this.topMenuView.top = topInset();
    this.bottomMenuView.bottom = bottomInset();
  }
}

classes.register('HomeView', HomeView);
