// Northern lights over a cabin by a frozen lake. rounds: 9
const float SHORE = -0.36;

vec3 aurora(vec2 p) {
  vec3 light = vec3(0);
  for (float i = 0.0; i < 4.0; i++) {
    float bend = 0.32 * sin(1.9 * p.x + 1.4 * i) + 0.5 * (fbm(vec2(1.3 * p.x + 3.1 * i, i), 4) - 0.5);
    float foot = 0.02 + 0.17 * i + bend, up = p.y - foot;
    float rays = fbm(vec2(13.0 * (p.x + 0.25 * bend) + 9.0 * i, 0.6 * p.y + i), 5);
    float fold = 0.35 + 1.5 * pow(fbm(vec2(2.3 * p.x - 4.0 * i, 2.0 * i), 4), 2.0);
    float shine = smoothstep(-0.025, 0.03, up) * exp(-max(up, 0.0) * (3.8 - 2.6 * rays)) * fold * (0.3 + 1.5 * rays * rays);
    vec3 tone = mix(vec3(0.12, 1.5, 0.55), vec3(0.1, 0.65, 1.1), smoothstep(0.08, 0.4, up));
    light += shine * mix(tone, vec3(0.95, 0.15, 0.85), smoothstep(0.2, 0.7, up)) * (1.0 - 0.13 * i);
  }
  return light;
}

vec3 sky(vec2 p) {
  vec3 light = mix(vec3(0.03, 0.1, 0.16), vec3(0.006, 0.012, 0.05), smoothstep(-0.1, 0.9, p.y)) + 0.95 * aurora(p);
  for (float i = 0.0; i < 2.0; i++) {
    vec2 field = p * (22.0 + 21.0 * i), cell = floor(field), away = fract(field) - 0.25 - 0.5 * vec2(hash(cell), hash(cell + 9.0));
    light += 6.0 * pow(hash(cell + 3.0), 14.0) * exp(-350.0 * dot(away, away)) * mix(vec3(1, 0.8, 0.6), vec3(0.7, 0.85, 1), hash(cell + 4.0));
  }
  return light;
}

vec3 peaks(vec2 p, vec3 behind) {
  vec3 light = behind;
  for (float n = 0.0; n < 2.0; n++) {
    float x = 1.05 * p.x + 5.3 * n + 0.4, edge = -0.34 + 0.1 * (1.0 - n) + 0.52 * ridges(vec2(x, 2.0 + n), 8);
    if (p.y > edge) continue;
    vec2 face = vec2(2.6 * p.x + n, 2.6 * p.y - 1.1 * edge);
    float here = ridges(face, 8), beside = ridges(face + vec2(0.05, 0.035), 8);
    float lit = clamp(0.45 + 3.5 * (here - beside), 0.05, 1.2), snow = smoothstep(0.25, 0.42, here + 0.25 * lit);
    light = mix(vec3(0.02, 0.035, 0.06), vec3(0.2, 0.5, 0.52) * lit + vec3(0.03, 0.07, 0.14), snow);
    light = mix(light, vec3(0.03, 0.13, 0.17), 0.45 - 0.25 * n);
  }
  return light;
}

// A spruce under snow, 1 high.
vec4 spruce(vec2 p, float n) {
  if (p.y < 0.0 || p.y > 1.0) return vec4(0);
  float tier = p.y * (9.0 + 3.0 * hash(n)), part = fract(tier), wide = 0.27 * (1.0 - p.y) * (1.15 - 0.55 * part);
  wide *= 0.8 + 0.4 * noise(vec2(p.x > 0.0 ? 4.0 : 9.0, 3.0 * tier + 7.0 * n));
  if (p.y < 0.07) return abs(p.x) < 0.018 ? vec4(0.03, 0.02, 0.02, 1) : vec4(0);
  if (abs(p.x) > wide) return vec4(0);
  float snow = smoothstep(0.35, 0.85, part + 0.5 * noise(vec2(40.0 * p.x + n * 9.0, 2.0 * tier)) - 0.25 * abs(p.x) / wide);
  float side = 0.55 - 0.4 * p.x / wide;
  return vec4(mix(vec3(0.008, 0.022, 0.028), vec3(0.3, 0.62, 0.66) * side, snow), 1);
}

vec3 forest(vec2 p, vec3 behind) {
  vec3 light = behind;
  for (float row = 0.0; row < 4.0; row++) {
    float step_ = 0.05 + 0.024 * row, foot = SHORE + 0.015 - 0.012 * row;
    for (float k = -2.0; k <= 2.0; k++) {
      float n = floor(p.x / step_) + k, id = n + 60.0 * row;
      float x = (n + 0.2 + 0.6 * hash(id)) * step_, clearing = smoothstep(0.14, 0.42, abs(x - 0.45));
      float tall = (0.13 + 0.075 * row) * (0.55 + 0.7 * hash(id + 0.3)) * (row < 1.0 ? 1.0 : clearing) * (0.6 + 0.65 * smoothstep(0.2, 1.3, abs(x - 0.1)));
      if (tall < 0.03) continue;
      vec4 tree = spruce((p - vec2(x, foot)) / tall, id);
      if (tree.a > 0.0) light = mix(tree.rgb, vec3(0.03, 0.13, 0.16), 0.5 - 0.15 * row);
    }
  }
  return light;
}

float box(vec2 p, vec2 half_) {
  vec2 d = abs(p) - half_;
  return max(d.x, d.y);
}

vec4 cabin(vec2 p) {
  float roof = 0.62 - 0.52 * abs(p.x);
  if (box(p - vec2(0.42, 0.66), vec2(0.06, 0.16)) < 0.0 && p.y > roof) return vec4(p.y > 0.78 ? vec3(0.4, 0.7, 0.75) : vec3(0.09, 0.06, 0.06), 1);
  if (abs(p.x) < 0.86 && p.y < roof + 0.1 && p.y > roof - 0.03) return vec4(vec3(0.35, 0.72, 0.75) * (0.6 + 0.4 * noise(30.0 * p)), 1);
  if (abs(p.x) > 0.66 || p.y < 0.0 || p.y > roof) return vec4(0);
  float log_ = fract(p.y * 13.0);
  vec3 wood = vec3(0.17, 0.075, 0.035) * (0.35 + log_ * (1.0 - log_) * 3.2) * (0.7 + 0.6 * noise(vec2(9.0 * p.x, 60.0 * p.y)));
  vec2 pane = vec2(abs(p.x) - 0.36, p.y - 0.27);
  if (box(pane, vec2(0.13, 0.11)) < 0.0) return vec4(min(abs(pane.x), abs(pane.y)) < 0.012 ? vec3(0.1, 0.04, 0.02) : vec3(2.9, 1.45, 0.45) * (0.8 + 2.0 * pane.y), 1);
  if (box(p - vec2(0, 0.19), vec2(0.1, 0.19)) < 0.0) return vec4(vec3(0.4, 0.1, 0.05) * (0.5 + 0.4 * step(0.2, fract(18.0 * p.x))), 1);
  return vec4(wood + vec3(0.6, 0.25, 0.06) * exp(-6.0 * max(box(pane, vec2(0.13, 0.11)), 0.0)), 1);
}

vec3 world(vec2 p) {
  vec3 light = forest(p, peaks(p, sky(p)));
  vec4 house = cabin((p - vec2(0.45, SHORE + 0.005)) / 0.17);
  if (house.a > 0.0) light = house.rgb;
  vec2 smoke = p - vec2(0.52, SHORE + 0.15);
  float drift = 0.3 * smoke.y + 0.12 * (fbm(vec2(2.0, 7.0 * smoke.y), 4) - 0.5);
  if (smoke.y > 0.0) light += vec3(0.13, 0.2, 0.22) * exp(-abs(smoke.x - drift) / (0.008 + 0.1 * smoke.y)) * exp(-5.0 * smoke.y) * fbm(24.0 * smoke, 4) * 2.0;
  return light;
}

vec3 picture(vec2 p) {
  float bank = SHORE + 0.012 * sin(5.0 * p.x) + 0.02 * (fbm(vec2(5.0 * p.x, 1.0), 4) - 0.5);
  if (p.y > bank) return world(p);
  float deep = bank - p.y;
  vec2 ice = vec2(p.x / (deep + 0.25), 1.0 / (deep + 0.2));
  float drifts = fbm(vec2(2.0, 3.2) * ice + 3.0, 7), snow = smoothstep(0.5, 0.56, drifts + 0.3 * exp(-30.0 * deep) + 0.35 * smoothstep(0.48, 0.68, deep));
  vec2 bend = 0.05 * vec2(fbm(3.0 * ice, 4) - 0.5, fbm(3.0 * ice + 5.0, 4) - 0.5);
  vec3 mirrored = world(vec2(p.x, SHORE + 1.3 * deep) + bend * sqrt(deep) * 2.0);
  float cracks = abs(fbm(1.7 * ice + 12.0, 6) - 0.5);
  vec3 light = 0.62 * mirrored + vec3(0.01, 0.04, 0.06) + vec3(0.2, 0.45, 0.5) * smoothstep(0.012, 0.0, cracks);
  float relief = drifts - fbm(vec2(2.0, 3.2) * (ice + vec2(0.05, 0.04)) + 3.0, 7);
  vec3 white = vec3(0.13, 0.34, 0.38) * (0.8 + 7.0 * relief) + 0.25 * aurora(vec2(p.x, 0.35));
  vec2 lamp = (p - vec2(0.45, SHORE - 0.02)) / vec2(0.26, 0.1);
  return mix(light, white, snow) + vec3(0.9, 0.42, 0.12) * exp(-dot(lamp, lamp)) * (0.25 + snow);
}
