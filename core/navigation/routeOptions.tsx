import { SphereHeader } from '../spheres/SphereHeader';
import { header } from '../ui/routeOptions';

export const sphereHeader = header(SphereHeader);
