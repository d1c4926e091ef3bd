/** The road to the game, found by name. */
import '#platform/kit/index';
import '#platform/resources/AssetAdapter';
import './Account';
import './Main';
import './screens';
