import { classes } from '#platform/core/classes';
import { BaseMapLayer } from './BaseMapLayer';
import { BaseMapView } from './BaseMapView';

export class CityMapLayer extends BaseMapLayer {}

/** The map of a city. What marks its people lies before the things in front. */
export class CityMapView extends BaseMapView {
  protected override get layerClass(): typeof BaseMapLayer {
    return CityMapLayer;
  }

  protected override get mapLayerIndexs(): readonly number[] {
    return [1, 2, 3, 10, 11, 6, 8, 4, 9, 5, 7, 12];
  }
}

classes.register('CityMapLayer', CityMapLayer);
classes.register('CityMapView', CityMapView);
declare module '#platform/core/classes' {
  interface Classes {
    CityMapLayer: typeof CityMapLayer;
    CityMapView: typeof CityMapView;
  }
}
