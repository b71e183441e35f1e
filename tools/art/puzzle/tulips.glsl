// Windmills among fields of tulips. rounds: 9
const float HORIZON = 0.02;

vec3 sky(vec2 p) {
  vec3 light = mix(vec3(0.95, 1.0, 1.05), vec3(0.09, 0.3, 0.8), smoothstep(0.0, 1.0, p.y));
  // Heaps of cloud, smaller towards the horizon.
  vec2 high = vec2(p.x, 0.9) / (p.y + 0.28);
  vec2 bend = vec2(fbm(1.1 * high, 4), fbm(1.1 * high + 4.0, 4));
  float thick = fbm(1.05 * high + 0.7 * bend + 1.0, 8), above = fbm(1.05 * (high + vec2(-0.09, 0.09)) + 0.7 * bend + 1.0, 8);
  float cloud = smoothstep(0.4, 0.56, thick);
  return mix(light, mix(vec3(0.62, 0.68, 0.82), vec3(1.9, 1.85, 1.75), clamp(0.6 + 5.0 * (thick - above), 0.0, 1.0)), cloud * smoothstep(0.0, 0.12, p.y));
}

vec3 bloom(float n) {
  vec3 all[8] = vec3[](vec3(0.85, 0.03, 0.04), vec3(0.95, 0.62, 0.02), vec3(0.82, 0.1, 0.38), vec3(0.9, 0.85, 0.78),
    vec3(0.95, 0.26, 0.03), vec3(0.3, 0.04, 0.36), vec3(0.95, 0.4, 0.5), vec3(0.9, 0.8, 0.1));
  return all[int(mod(n, 8.0))];
}

float box(vec2 p, vec2 half_) {
  vec2 d = abs(p) - half_;
  return max(d.x, d.y);
}

// A mill of height 1 up to its cap, sails beyond.
vec4 mill(vec2 p, float angle) {
  vec2 sail = turn(angle) * (p - vec2(0, 0.98));
  for (int i = 0; i < 4; i++) {
    sail = vec2(-sail.y, sail.x);
    if (sail.x < 0.04 || sail.x > 0.82) continue;
    if (abs(sail.y) < 0.013) return vec4(0.2, 0.12, 0.08, 1);
    if (sail.x > 0.14 && sail.y > 0.0 && sail.y < 0.15) {
      bool isLath = fract(sail.x * 17.0) < 0.16 || fract(sail.y * 20.0) < 0.14;
      return vec4(isLath ? vec3(0.3, 0.2, 0.14) : vec3(0.95, 0.85, 0.68), 1);
    }
  }
  float wide = 0.17 + 0.13 * (1.0 - p.y) * (1.0 - 0.35 * p.y);
  float cap = length((p - vec2(0, 0.93)) / vec2(0.2, 0.17));
  if (cap < 1.0 && p.y > 0.93) return vec4(vec3(0.24, 0.1, 0.06) * (1.0 - 2.0 * p.x) * (0.7 + 0.4 * step(0.4, fract(30.0 * p.y))), 1);
  if (box(p - vec2(0, 0.42), vec2(0.36, 0.012)) < 0.0 || (abs(p.y - 0.47) < 0.045 && abs(p.x) < 0.36 && fract(p.x * 16.0) < 0.14) || box(p - vec2(0, 0.515), vec2(0.36, 0.006)) < 0.0) return vec4(0.85, 0.82, 0.75, 1);
  if (p.y < 0.0 || p.y > 0.95 || abs(p.x) > wide) return vec4(0);
  float side = p.x / wide;
  vec2 brick = vec2(side * 22.0 + 0.5 * floor(p.y * 48.0), p.y * 48.0);
  vec3 wall = p.y < 0.42 ? vec3(0.42, 0.17, 0.1) * (0.75 + 0.35 * hash(floor(brick))) : vec3(0.2, 0.23, 0.14) * (0.8 + 0.3 * step(0.3, fract(p.y * 40.0)));
  vec2 pane = vec2(abs(p.x) - 0.075, fract(p.y * 4.4 + 0.1) / 4.4 - 0.12);
  if (box(pane, vec2(0.026, 0.036)) < 0.0) wall = abs(pane.x) < 0.004 ? vec3(0.9) : vec3(0.1, 0.16, 0.24);
  else if (box(pane, vec2(0.034, 0.044)) < 0.0) wall = vec3(0.85);
  if (box(p - vec2(0, 0.08), vec2(0.05, 0.09)) < 0.0) wall = vec3(0.05, 0.25, 0.16);
  return vec4(wall * (1.25 - 0.75 * side), 1);
}

vec3 far(vec2 p) {
  vec3 light = sky(p);
  float wood = HORIZON + 0.025 + 0.035 * fbm(vec2(7.0 * p.x, 2.0), 6) * smoothstep(0.35, 0.6, noise(vec2(2.1 * p.x, 5.0)));
  if (p.y < wood) light = mix(vec3(0.16, 0.3, 0.22), vec3(0.42, 0.5, 0.3), fbm(60.0 * p, 4)) + 0.1;
  vec3 places[4] = vec3[](vec3(-0.05, 0.012, 0.1), vec3(1.02, 0.01, 0.17), vec3(0.42, 0.0, 0.26), vec3(-0.72, -0.03, 0.52));
  for (int i = 0; i < 4; i++) {
    vec4 there = mill((p - vec2(places[i].x, HORIZON + places[i].y)) / places[i].z, 0.4 + 1.1 * float(i));
    if (there.a > 0.0) light = mix(there.rgb * 1.15, vec3(0.75, 0.85, 0.95), 0.35 * exp(-5.0 * places[i].z));
  }
  return light;
}

vec3 picture(vec2 p) {
  vec3 light = far(p);
  // Row after row of flowers, from the horizon to the eye; each stands before the one behind.
  float lean = 0.55;
  for (float i = 0.0; i < 64.0; i++) {
    float away = 15.0 * pow(0.928, i) + 0.28, foot = HORIZON - 0.42 / away, size = 0.16 / away;
    if (p.y > foot + size) continue;
    float x = p.x * away + lean * away;
    float bed = floor(x / 1.15), inBed = fract(x / 1.15);
    vec3 tone = bloom(bed + 40.0);
    if (inBed < 0.13) {
      // A path between the beds.
      if (p.y < foot + 0.1 * size) light = mix(vec3(0.25, 0.16, 0.09), vec3(0.3, 0.36, 0.12), fbm(vec2(16.0 * x, 70.0 * p.y), 5)) * (0.5 + 0.8 * fbm(vec2(40.0 * x, 160.0 * p.y), 5));
      continue;
    }
    for (float k = -1.0; k <= 1.0; k++) {
      float stem = floor(x * 11.0) + k, id = stem + 333.0 * i;
      vec2 q = vec2(x - (stem + 0.25 + 0.5 * hash(id)) / 11.0, (p.y - foot) * away);
      float tall = 0.1 + 0.035 * hash(id + 0.4);
      q.x += 0.02 * sin(18.0 * q.y + 6.0 * hash(id + 0.6));
      vec2 leaf = vec2(abs(q.x) - 0.16 * q.y * (1.0 - 5.0 * q.y), q.y);
      if (q.y < tall && (abs(q.x) < 0.0045 || (abs(leaf.x) < 0.009 && q.y < 0.085))) light = vec3(0.09, 0.28, 0.06) * (0.35 + 9.0 * q.y);
      vec2 cup = (q - vec2(0, tall)) / vec2(0.034, 0.042);
      float petals = length(cup) + (cup.y > 0.3 ? 0.28 * abs(sin(5.0 * cup.x + 1.57)) - 0.1 : 0.0);
      if (petals < 1.0) {
        float fold = 0.72 + 0.28 * cos(6.0 * cup.x) - 0.25 * cup.x;
        light = mix(tone * 0.35, tone * 1.5 + 0.05, clamp(0.5 + 0.5 * cup.y, 0.0, 1.0)) * fold * (0.8 + 0.4 * hash(id + 0.8));
      }
    }
    if (p.y < foot) light = mix(vec3(0.035, 0.09, 0.02), tone * 0.3, 0.25);
    light = mix(light, vec3(0.75, 0.85, 0.95), 0.0035 * away);
  }
  return light;
}
