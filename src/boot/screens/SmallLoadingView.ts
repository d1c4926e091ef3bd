import { classes } from '#platform/core/classes';
import '#platform/kit/Animation';
import { Component } from '#platform/kit/Component';
import { SmallLoadingSkin } from '../skins';

/** Covers the screen and blocks touches while the client waits for the server. */
export class SmallLoadingView extends Component {
  constructor() {
    super();
    this.left = this.right = this.top = this.bottom = 0;
    this.touchChildren = false;
  }

  protected override defaultSkin() {
    return SmallLoadingSkin;
  }
}

classes.register('login.SmallLoadingView', SmallLoadingView);
