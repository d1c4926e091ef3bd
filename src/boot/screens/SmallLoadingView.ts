import { classes } from '#platform/core/classes';
import '#platform/kit/Animation';
import { Component } from '#platform/kit/Component';
import { SmallLoadingSkin } from '../skins';

/** Over everything while the client waits for the server; touches stay with it. */
export class SmallLoadingView extends Component {
  constructor() {
    super();
    this.left = this.right = this.top = this.bottom = 0;
    this.touchChildren = false;
  }

  /** Files are few here, and nobody counts them. */
  onProgress(_current: number, _total: number): void {}

  protected override defaultSkin() {
    return SmallLoadingSkin;
  }
}

classes.register('login.SmallLoadingView', SmallLoadingView);
