import { skin } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';

export const CrossServerHallViewSkin = skin(
  tabWindowSkin(
    { label: '组队副本', type: 20_203 },
    { label: '地下城', funcId: 60_091, type: 20_318 },
    { label: '浴血之战', funcId: 60_070, type: 20_308 },
  ),
);
