import { classes } from '../core/classes';
import { Component } from './Component';

/** Root component of the user interface. It always has the size of the stage. */
export class RootLayer extends Component {
  #created = false;

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.#fit();
    this.stage!.addListener('resize', this.#fit, this);
    if (this.#created) return;
    this.#created = true;
    this.childrenCreated();
  }

  #fit(): void {
    if (!this.stage) return;
    this.width = this.stage.stageWidth;
    this.height = this.stage.stageHeight;
  }
}

classes.register('RootLayer', RootLayer);
