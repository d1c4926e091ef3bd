import { DialogView } from '#ui/DialogView';
import type { CompanionEvent } from '../CompanionInfo';
import type { FetterInfo } from './FetterInfo';

/** A window about one chain, which hears only of that. */
export abstract class FetterWindow extends DialogView<FetterInfo> {
  override command(code: string, event: CompanionEvent | undefined): void {
    const { params: chain } = this;
    if (!this.isReady || !chain || (event?.idArr && !event.idArr.includes(chain.id))) return;
    this.onChange(code, chain);
  }

  protected abstract onChange(code: string, chain: FetterInfo): void;
}
