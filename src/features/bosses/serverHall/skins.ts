/*
 * Defines the tabs of the team window. Their order matches `pages` in `CrossServerHallView`, so
 * change both together.
 */
import { Feature } from '#data/features';
import { skin } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';

export const CrossServerHallViewSkin = skin(
  tabWindowSkin(
    { label: '组队副本', type: 20_203 },
    { label: '地下城', funcId: Feature.UNDERTOWN, type: 20_318 },
    { label: '浴血之战', funcId: Feature.BLOODY_BATTLES, type: 20_308 },
  ),
);
