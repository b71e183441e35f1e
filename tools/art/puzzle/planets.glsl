// A ringed planet over a rocky moon. rounds: 8
const vec3 SUN = normalize(vec3(-0.7, 0.35, 0.45));

vec3 nebula(vec2 p) {
  vec2 bend = vec2(fbm(1.1 * p + 3.0, 6), fbm(1.1 * p + 8.0, 6));
  float thick = fbm(1.5 * p + 2.2 * bend, 8), fine = fbm(3.0 * p - 1.8 * bend + 4.0, 8);
  vec3 light = vec3(0.006, 0.01, 0.03);
  light += vec3(0.75, 0.13, 0.42) * pow(smoothstep(0.35, 0.85, thick), 2.0);
  light += vec3(0.06, 0.35, 0.75) * pow(smoothstep(0.35, 0.8, fine), 2.0);
  light += vec3(1.3, 0.6, 0.2) * pow(smoothstep(0.5, 0.85, thick * 0.6 + fine * 0.5), 3.0);
  light *= 0.35 + 1.3 * smoothstep(0.3, 0.6, fbm(2.3 * p + bend, 6));
  for (int i = 0; i < 3; i++) {
    vec2 field = p * (16.0 + 17.0 * float(i)), cell = floor(field);
    vec2 away = fract(field) - 0.2 - 0.6 * vec2(hash(cell), hash(cell + 31.0));
    float bright = pow(hash(cell + 77.0), 9.0) * 5.0;
    vec3 kind = mix(vec3(1.0, 0.65, 0.45), vec3(0.6, 0.78, 1.0), hash(cell + 13.0));
    light += bright * kind * (exp(-900.0 * dot(away, away)) + 0.002 / (0.004 + abs(away.x * away.y) * 60.0 + dot(away, away)) * 0.12);
  }
  return light;
}

vec3 giant(vec3 normal) {
  vec3 q = normal;
  q.xy *= turn(-0.42);
  float lon = atan(q.x, q.z);
  float storm = fbm(vec2(3.0 * lon, 16.0 * q.y), 6);
  float band = q.y * 7.0 + 0.7 * storm + 0.25 * fbm(vec2(8.0 * lon + 4.0 * storm, 40.0 * q.y), 5);
  vec3 one = mix(vec3(0.85, 0.52, 0.27), vec3(0.96, 0.84, 0.63), smoothstep(0.25, 0.75, noise(vec2(band, 1.0))));
  vec3 two = mix(one, vec3(0.6, 0.2, 0.12), smoothstep(0.55, 0.85, noise(vec2(1.7 * band + 9.0, 4.0))));
  float eye = length(vec2(lon - 0.35, 2.6 * (q.y + 0.28))) / 0.22;
  return mix(mix(vec3(0.75, 0.22, 0.1), vec3(0.95, 0.6, 0.4), 0.5 + 0.5 * sin(9.0 * eye + 6.0 * storm)), two, smoothstep(0.75, 1.15, eye));
}

// Rings by their distance from the planet's middle: colour and thickness.
vec4 ring(float r) {
  if (r < 1.32 || r > 2.35) return vec4(0);
  float fine = 0.5 * noise(vec2(22.0 * r, 0.0)) + 0.3 * noise(vec2(70.0 * r, 3.0)) + 0.2 * noise(vec2(200.0 * r, 5.0));
  float gap = smoothstep(0.0, 0.02, abs(r - 1.98) - 0.025);
  float thick = smoothstep(1.32, 1.5, r) * smoothstep(2.35, 2.3, r) * gap * (0.25 + 0.85 * fine);
  return vec4(mix(vec3(0.75, 0.55, 0.4), vec3(1.0, 0.9, 0.75), fine), thick);
}

vec3 small(vec2 p, vec2 middle, float radius, vec3 dark, vec3 light_, vec3 behind) {
  vec2 q = (p - middle) / radius;
  float r = dot(q, q);
  if (r > 1.0) return behind + light_ * 0.12 * exp(-14.0 * (sqrt(r) - 1.0)) * max(dot(normalize(q), SUN.xy), 0.0);
  vec3 normal = vec3(q, sqrt(1.0 - r));
  float rough = fbm(3.0 * normal.xy + 2.0 * normal.z + 30.0 * middle, 8);
  return mix(dark, light_, smoothstep(0.35, 0.65, rough)) * (2.4 * max(dot(normal, SUN), 0.0) + 0.02);
}

float rocks(float x, float n) {
  return -0.98 + 0.17 * n + 0.33 * ridges(vec2((1.2 - 0.2 * n) * x + 5.0 * n, 3.0 * n), 8) - 0.1 * n * abs(x);
}

vec3 picture(vec2 p) {
  vec3 light = nebula(p);
  light = small(p, vec2(0.98, 0.66), 0.13, vec3(0.08, 0.2, 0.26), vec3(0.5, 0.85, 0.9), light);
  light = small(p, vec2(-1.08, -0.18), 0.075, vec3(0.3, 0.12, 0.08), vec3(0.85, 0.5, 0.35), light);

  vec2 q = (p - vec2(-0.12, 0.24)) / 0.44;
  vec3 axis = normalize(vec3(sin(0.42), 0.93 * cos(0.42), 0.36));
  float r = dot(q, q);
  bool isPlanet = r < 1.0;
  vec3 normal = vec3(q, sqrt(max(1.0 - r, 0.0)));
  // The plane of the rings where this ray crosses it.
  float depth = -dot(vec3(q, 0), axis) / axis.z;
  vec3 onRing = vec3(q, depth);
  vec4 rings = ring(length(onRing));
  float along = dot(onRing, SUN);
  bool isShaded = along < 0.0 && length(onRing - along * SUN) < 1.0;
  rings.rgb *= isShaded ? 0.06 : 1.5;
  if (!isPlanet) light += vec3(0.9, 0.6, 0.35) * 0.16 * exp(-16.0 * (sqrt(r) - 1.0)) * max(dot(normalize(q), SUN.xy), 0.0);
  if (isPlanet) {
    float toRing = -dot(normal, axis) / dot(SUN, axis);
    float shade = toRing > 0.0 ? 1.0 - 0.85 * ring(length(normal + toRing * SUN)).a : 1.0;
    light = giant(normal) * (2.6 * smoothstep(-0.08, 1.0, dot(normal, SUN)) * shade + 0.012);
  }
  if (rings.a > 0.0 && (!isPlanet || depth > normal.z)) light = mix(light, rings.rgb, min(rings.a, 0.95));

  for (int layer = 2; layer >= 0; layer--) {
    float n = float(layer), edge = rocks(p.x, n);
    if (p.y > edge) continue;
    float e = 0.04, slope = (rocks(p.x + e, n) - rocks(p.x - e, n)) / (2.0 * e);
    float deep = edge - p.y;
    vec2 face = vec2(3.0 * p.x + 2.0 * n, 5.0 * p.y);
    float rough = fbm(2.2 * face, 8), lean = fbm(2.2 * face + vec2(0.035, -0.03), 8);
    float sunny = clamp(0.5 + 0.2 * slope + 9.0 * (rough - lean), 0.0, 1.6) * exp(-2.0 * deep);
    light = mix(vec3(0.03, 0.025, 0.06), vec3(0.95, 0.5, 0.36), sunny) * (0.3 + 0.7 * rough);
    light = mix(light, vec3(0.25, 0.12, 0.24), 0.28 * n);
  }
  return light;
}
