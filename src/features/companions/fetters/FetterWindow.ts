/*
 * Redraws windows about a single bond when companion events concern it. An event enters through
 * `command`, which drops it if no bond is set or if it names other bonds, and otherwise hands it
 * to `onChange`. `FetterStepWindow` answers with a full or a partial redraw, and takes its button,
 * red point type and request from the `step` of its subclass.
 */
import * as Events from '#framework/events';
import type { EventWith, Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { List } from '#platform/kit/List';
import { DialogView } from '#ui/DialogView';
import type { CompanionEvent } from '../CompanionInfo';
import type { FetterInfo } from './FetterInfo';

/** Base class for windows of one bond. `onChange` is only called for events of this bond. */
export abstract class FetterWindow extends DialogView<FetterInfo> {
  declare commands: EventWith<CompanionEvent | undefined>[];

  override command(...[code, event]: Heard<this>): void {
    const { params: chain } = this;
    // An event without `idArr` passes for any bond. With `idArr` [3, 5], a window for bond 4
    // ignores it.
    if (!chain || (event?.idArr && !event.idArr.includes(chain.id))) return;
    this.onChange(code, chain);
  }

  protected abstract onChange(code: string, chain: FetterInfo): void;
}

/** Base class for the windows in which the player raises the stars or the breakthrough level of a bond. */
export abstract class FetterStepWindow extends FetterWindow {
  declare readonly itemList: List;
  protected abstract readonly step: {
    readonly button: () => Button;
    readonly red: number;
    readonly ask: (chainId: number) => void;
  };
  abstract updateBaseInfo(chain: FetterInfo): void;

  protected override initUI(): void {
    this.itemList.itemRenderer = 'ComBattleHeadItem2';
  }

  protected override addUI(): void {
    super.addUI();
    const { button, ask } = this.step;
    this.onTap(button(), () => {
      if (this.params) ask(this.params.id);
    });
  }

  override update(): void {
    const { params: chain } = this;
    if (!chain) return;
    this.updateBaseInfo(chain);
    this.itemList.collection = [...chain.assistInfoArr];
    this.bindItem(this.step.button(), this.step.red, chain.redKeys);
  }

  protected override onChange(code: string, chain: FetterInfo): void {
    // `chainsKnown` also rebuilds the companion icons and binds the red point again; other codes
    // only refresh the base info.
    if (code === Events.chainsKnown) this.update();
    else this.updateBaseInfo(chain);
  }
}
