import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';
import type { StrongViewSkin } from './skins';

/** The page of what brings experience. */
const LEVELS = 2;

type Params = number | string | { readonly extra?: readonly (number | string)[] };

export interface StrongView extends PartsOf<typeof StrongViewSkin> {}

/** How the player grows stronger: what lags most behind comes first. */
export class StrongView extends UIView<Params> {
  static override skin = 'StrongViewSkin';
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override commands = [Events.powerChanged, Events.expChanged, Events.levelChanged];

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.tabBar.collection?.refresh();
    this.bar.labelFunction = (value, maximum) =>
      Msg.getPHE(
        this.#pageType === LEVELS ? 'strong_exp_msg' : 'strong_ability_msg',
        CurrencyConstD.formatMoney(value),
        CurrencyConstD.formatMoney(maximum),
      );
    this.addL(this.tabBar, 'propertyChange', ({ data }: DisplayEvent<{ property: string }>) => {
      if (data.property === 'selectedIndex') this.#showPage();
    });
  }

  override update(): void {
    super.update();
    const { params } = this;
    const tab = typeof params === 'object' ? params?.extra?.[0] : params;
    this.tabBar.selectedIndex = Number.parseInt(String(tab), 10) || 0;
    this.#showPage();
  }

  get #pageType(): number {
    return this.tabBar.selectedItem?.strongType ?? 0;
  }

  #showPage(): void {
    const advice = use('Player')?.playerStrong;
    if (!advice) return;
    this.panelBottomView.titleIndex = Math.max(0, this.tabBar.selectedIndex);
    const entries = advice.getStrongsByType(this.#pageType);
    advice.calOpenSourceId(entries);
    this.scroller.stopScroll();
    this.strongList.scrollV = 0;
    this.strongList.collection = entries;
    this.#showProgress();
  }

  override command(code: string): void {
    if (code === Events.levelChanged) this.#showPage();
    else this.#showProgress();
  }

  #showProgress(): void {
    const { level = 0, exp: gained = 0, clientAbility = 0 } = use('Player') ?? {};
    const { exp = 0, la = 0 } = Data.getItem('LeaderLevelData', level) ?? {};
    const isLevels = this.#pageType === LEVELS;
    const value = isLevels ? gained : clientAbility;
    this.bar.minimum = 0;
    this.bar.maximum = isLevels ? exp : Math.max(value, la);
    this.bar.value = value;
  }

  protected override removeUI(): void {
    this.bar.labelFunction = undefined;
    super.removeUI();
  }
}

classes.register('StrongView', StrongView);
