import { Claim } from '#data/Claims';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { keepClear } from '#ui/widgets/claiming';
import type { Targets } from './TargetList';

interface Row {
  readonly status: number;
  readonly parent: Targets;
}

/**
 * Row of a target. Shows a button that opens the feature for this target, a button that claims the reward, or a label
 * if the reward was claimed.
 */
export abstract class TargetRow<T extends Row> extends ItemView<T> {
  declare readonly titleTxt: Label;
  declare readonly getBtn: Button;
  declare readonly markImg: Label;

  protected abstract readonly linkBtn: Button;

  protected abstract claim(target: T): void;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.linkBtn, 'tap', () => {
      const { linkType, linkProcess } = this.data.parent;
      LinkUtils.openTypeLink(linkType, linkProcess);
    });
    this.addL(this.getBtn, 'tap', () => this.claim(this.data));
  }

  protected showStatus(): void {
    const status = this.data.status;
    this.linkBtn.visible = status === Claim.OPEN;
    this.getBtn.visible = status === Claim.READY;
    this.markImg.visible = status === Claim.TAKEN;
    keepClear(this, this.linkBtn);
  }
}
