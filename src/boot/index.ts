/** Registers the classes that the engine and the login create by name. */
import '#platform/kit/index';
import '#platform/resources/AssetAdapter';
import './Account';
import './Main';
import './screens';
